/*
 * Keeps what the app stores about a member: switches for settings, devices that receive pushes and
 * the time each group was last viewed. The endpoints change the member object they are given and
 * hold no state of their own. `registerDevice` is also called during login, so both paths keep a
 * device id under one member at a time.
 */
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import type { Device, Member, Settings, World } from '../../world/types';
import { settingsRecord } from '../profile/records';
import type { MemberCall } from './session';

const isSetting = (name: string, settings: Settings): name is keyof Settings => name in settings;

/** Registers a device, so that it receives this member's pushes. Removes it from the member who used it before. */
export function registerDevice(world: World, me: Member, id: string, device: Device): void {
  for (const member of Object.values(world.members)) delete member.devices[id];
  // Without an id, nothing is registered.
  if (id) me.devices[id] = device;
}

export const settingsEndpoints: Endpoints<MemberCall> = {
  '/native/getUserDeviceSettings': ({ me }) => ({
    userAccount: { settings: settingsRecord(me) },
    pushEnabledForSocial: me.settings.pushEnabledForSocial,
    pushEnabledForUserInitiatedActions: me.settings.pushEnabledForUserInitiatedActions,
  }),

  '/native/userDeviceSetting': ({ me, body }) => {
    const name = body.text('propertyName');
    const value = body.flag('value');
    // The value is compared with undefined, not tested for truth, because false is a valid value
    // that switches a setting off.
    if (!isSetting(name, me.settings) || value === undefined)
      throw new HttpError(400, `There is no setting "${name}".`);
    me.settings[name] = value;
  },

  '/devices/addOrUpdateDevice': ({ world, me, body }) => {
    const device = body.record('device');
    const id = device.text('_id');
    if (!id) throw new HttpError(400, 'A device needs an id.');
    const pushToken = device.text('pushToken') || null;
    registerDevice(world, me, id, { os: device.text('os'), pushToken });
  },

  '/shared/setForumActivities': ({ world, me, body }) => {
    for (const visit of body.records('activities')) {
      const id = visit.text('chatGroupId');
      if (!world.groups.some((group) => group.id === id))
        throw new HttpError(404, `There is no group "${id}".`);
      // `??` replaces only a missing time with the current one, so a `lastViewed` of 0 is kept.
      me.groupVisits[id] = visit.number('lastViewed') ?? Date.now();
    }
  },
};
