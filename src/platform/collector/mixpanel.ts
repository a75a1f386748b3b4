import { randomId } from '@/platform/randomId';
import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { isAndroid } from '@/resources/device';
import { deviceStore } from '@/platform/stores/deviceStore';
import { createOutbox } from './outbox';
import { recordId } from './recorder';

export type Properties = Record<string, unknown>;

/** Whom the events belong to, and the properties sent with each of them. */
type Identity = {
  deviceId: string;
  userId?: string;
  superProperties: Properties;
  /** Names of the super properties that describe the member's profile. */
  profileNames?: string[];
};

const storeKey = 'mixpanel';
const outbox = createOutbox('mixpanel', { asForm: true });
const deviceListProperty = isAndroid ? '$android_devices' : '$ios_devices';
let identityPromise: Promise<Identity> | undefined;

const newIdentity = (): Identity => ({ deviceId: randomId(), superProperties: {} });

async function loadIdentity(): Promise<Identity> {
  try {
    const saved: unknown = JSON.parse((await deviceStore.getItem(storeKey)) ?? 'null');
    if (isObject(saved) && saved.deviceId) return saved as Identity;
  } catch (failure) {
    console.warn('The identity of the events is lost', failure);
  }
  const identity = newIdentity();
  save(identity);
  return identity;
}

function save(identity: Identity): void {
  deviceStore.setItem(storeKey, JSON.stringify(identity)).catch(() => undefined);
}

/** Runs `step` once the identity is loaded. Several steps run in the order of the calls. */
function withIdentity(step: (identity: Identity) => void): void {
  identityPromise ??= loadIdentity();
  void identityPromise.then(step);
}

/** Mutates the identity and saves it. Pending steps hold the same object, so it can't be replaced. */
function updateIdentity(step: (identity: Identity) => void): void {
  withIdentity((identity) => {
    step(identity);
    save(identity);
  });
}

const distinctId = ({ userId, deviceId }: Identity) => userId ?? `$device:${deviceId}`;

function sendEvent(identity: Identity, event: string, time: number, properties: Properties): void {
  const { deviceId, userId, superProperties } = identity;
  const sender = {
    token: QVConfig.get('mixpanelApiKey'),
    time,
    distinct_id: distinctId(identity),
    $device_id: deviceId,
    $user_id: userId,
    $insert_id: recordId(),
  };
  outbox.add(
    { event, properties: { ...superProperties, ...properties, ...sender } },
    '/track/?ip=1',
  );
}

/** Updates the member's Mixpanel profile with an operation such as "$set". */
function updateProfile(operation: string, values: Properties | string[]): void {
  const $time = Date.now();
  withIdentity((identity) => {
    const $token = QVConfig.get('mixpanelApiKey');
    const $distinct_id = distinctId(identity);
    outbox.add({ $token, $distinct_id, $time, [operation]: values }, '/engage/?ip=1');
  });
}

export const mixpanel = {
  async initialize(): Promise<void> {
    await (identityPromise ??= loadIdentity());
  },

  track(event: string, properties: Properties = {}): void {
    const time = Date.now();
    withIdentity((identity) => sendEvent(identity, event, time, properties));
  },

  /** Assigns events to this member, including earlier anonymous ones of this device. */
  identify(id: string): void {
    const time = Date.now();
    updateIdentity((identity) => {
      if (identity.userId === id) return;
      identity.userId = id;
      sendEvent(identity, '$identify', time, { $anon_distinct_id: identity.deviceId });
    });
  },

  createAlias(alias: string): void {
    const time = Date.now();
    withIdentity((identity) => sendEvent(identity, '$create_alias', time, { alias }));
  },

  async getDistinctId(): Promise<string> {
    return distinctId(await (identityPromise ??= loadIdentity()));
  },

  registerSuperProperties(properties: Properties): void {
    updateIdentity((identity) => {
      identity.superProperties = { ...identity.superProperties, ...properties };
    });
  },
  registerSuperPropertiesOnce(properties: Properties): void {
    updateIdentity((identity) => {
      identity.superProperties = { ...properties, ...identity.superProperties };
    });
  },

  /** Sets which properties describe the member's profile. Removes those of the previous call that are missing now. */
  setProfileNames(names: string[]): void {
    updateIdentity((identity) => {
      const removedNames = identity.profileNames?.filter((name) => !names.includes(name)) ?? [];
      identity.profileNames = names;
      if (removedNames.length === 0) return;
      identity.superProperties = Object.fromEntries(
        Object.entries(identity.superProperties).filter(([name]) => !removedNames.includes(name)),
      );
      updateProfile('$unset', removedNames);
    });
  },

  setPeople: (properties: Properties) => updateProfile('$set', properties),
  setPeopleOnce: (properties: Properties) => updateProfile('$set_once', properties),
  setPushRegistrationId: (token: string) =>
    updateProfile('$union', { [deviceListProperty]: [token] }),
  clearPushRegistrationId: (token: string) =>
    updateProfile('$remove', { [deviceListProperty]: token }),

  /** Starts a new anonymous identity, so that later events aren't assigned to the member who has signed out. */
  reset(): void {
    updateIdentity((identity) => {
      delete identity.userId;
      delete identity.profileNames;
      Object.assign(identity, newIdentity());
    });
  },
};
