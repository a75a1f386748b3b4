import { randomId } from '@/platform/randomId';
import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { isAndroid } from '@/resources/device';
import { deviceStore } from '@/platform/stores/deviceStore';
import { createOutbox } from './outbox';
import { recordId } from './recorder';

export type Properties = Record<string, unknown>;

/** Who the events belong to, and what goes with each of them. */
type Identity = { deviceId: string; userId?: string; superProperties: Properties };

const storeKey = 'mixpanel';
const outbox = createOutbox('mixpanel', { asForm: true });
const deviceList = isAndroid ? '$android_devices' : '$ios_devices';
let known: Promise<Identity> | undefined;

const newIdentity = (): Identity => ({ deviceId: randomId(), superProperties: {} });

async function readIdentity(): Promise<Identity> {
  try {
    const kept: unknown = JSON.parse((await deviceStore.getItem(storeKey)) ?? 'null');
    if (isObject(kept) && kept.deviceId) return kept as Identity;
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

/** Each call waits until the identity is there, and for the calls before it. */
function withIdentity(step: (identity: Identity) => void): void {
  known ??= readIdentity();
  void known.then(step);
}

/** Changes are made in place: later calls hold the same record. */
function change(step: (identity: Identity) => void): void {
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

/** Changes the member's own record, as one operation such as "$set". */
function changePerson(operation: string, values: Properties): void {
  const $time = Date.now();
  withIdentity((identity) => {
    const $token = QVConfig.get('mixpanelApiKey');
    const $distinct_id = distinctId(identity);
    outbox.add({ $token, $distinct_id, $time, [operation]: values }, '/engage/?ip=1');
  });
}

export const mixpanel = {
  async initialize(): Promise<void> {
    await (known ??= readIdentity());
  },

  track(event: string, properties: Properties = {}): void {
    const time = Date.now();
    withIdentity((identity) => sendEvent(identity, event, time, properties));
  },

  /** From now on the events are this member's, and so are those the device sent before anybody was known. */
  identify(id: string): void {
    const time = Date.now();
    change((identity) => {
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
    return distinctId(await (known ??= readIdentity()));
  },

  registerSuperProperties(properties: Properties): void {
    change((identity) => {
      identity.superProperties = { ...identity.superProperties, ...properties };
    });
  },
  registerSuperPropertiesOnce(properties: Properties): void {
    change((identity) => {
      identity.superProperties = { ...properties, ...identity.superProperties };
    });
  },

  setPeople: (properties: Properties) => changePerson('$set', properties),
  setPeopleOnce: (properties: Properties) => changePerson('$set_once', properties),
  setPushRegistrationId: (token: string) => changePerson('$union', { [deviceList]: [token] }),
  clearPushRegistrationId: (token: string) => changePerson('$remove', { [deviceList]: token }),

  /** Whoever uses the device next is somebody else. */
  reset(): void {
    change((identity) => {
      delete identity.userId;
      Object.assign(identity, newIdentity());
    });
  },
};
