import type { Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import type { Settings } from '../../world/types';
import { settingsRecord } from '../profile/records';
import type { MemberCall } from './session';

const isSetting = (name: string, settings: Settings): name is keyof Settings => name in settings;

export const settingsEndpoints: Endpoints<MemberCall> = {
  '/native/getUserDeviceSettings': ({ me }) => ({
    userAccount: { settings: settingsRecord(me) },
    pushEnabledForSocial: me.settings.pushEnabledForSocial,
    pushEnabledForUserInitiatedActions: me.settings.pushEnabledForUserInitiatedActions,
  }),

  '/native/userDeviceSetting': ({ me, body }) => {
    const name = body.text('propertyName');
    const value = body.flag('value');
    if (!isSetting(name, me.settings) || value === undefined)
      throw new Refusal(400, `There is no setting "${name}".`);
    me.settings[name] = value;
  },

  '/devices/addOrUpdateDevice': ({ world, me, body }) => {
    const device = body.record('device');
    const id = device.text('_id');
    if (!id) throw new Refusal(400, 'A device needs an id.');
    for (const member of Object.values(world.members)) delete member.devices[id]; // it changed hands
    me.devices[id] = { os: device.text('os'), pushToken: device.text('pushToken') || null };
  },

  '/shared/setForumActivities': ({ me, body }) => {
    for (const visit of body.records('activities'))
      me.groupVisits[visit.text('chatGroupId')] = visit.number('lastViewed') ?? Date.now();
  },
};
