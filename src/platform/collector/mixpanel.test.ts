/*
 * Checks which identity and properties the Mixpanel records carry, by reading what a mocked outbox
 * receives. Both tests use the same module instance, so its identity lives on from the first to
 * the second, and only the mock's calls are cleared in between.
 */
import { createOutbox } from './outbox';
import { mixpanel } from './mixpanel';

jest.mock('./outbox', () => {
  const add = jest.fn();
  return { createOutbox: () => ({ add }) };
});
let devices = 0;
jest.mock('@/platform/randomId', () => ({ randomId: () => `device-${(devices += 1)}` }));

/**
 * The factory above creates `add` once, so this call returns the same mock that the tested module
 * got.
 */
const outbox = createOutbox('mixpanel') as unknown as Record<'add', jest.Mock>;
const records = () => outbox.add.mock.calls.map(([record]) => record);

test('assigns events to the device, then to the signed-in member, then to a new device after a reset', async () => {
  mixpanel.track('Opened');
  mixpanel.registerSuperProperties({ Plan: 'a', Shade: 'light' });
  mixpanel.registerSuperPropertiesOnce({ Plan: 'b', $email: 'ann@example.com' });
  mixpanel.identify('ann');
  // The member is already `ann` by now, so this second call sends no `$identify`.
  mixpanel.identify('ann');
  mixpanel.track('Read', { Shade: 'dark' });
  mixpanel.setPeople({ Age: 50 });
  mixpanel.reset();
  mixpanel.track('Closed');
  expect(await mixpanel.getDistinctId()).toBe('$device:device-2');

  const common = { Plan: 'a', $email: 'ann@example.com' };
  expect(records()).toMatchObject([
    { event: 'Opened', properties: { distinct_id: '$device:device-1' } },
    {
      event: '$identify',
      properties: { distinct_id: 'ann', $anon_distinct_id: 'device-1' },
    },
    { event: 'Read', properties: { ...common, distinct_id: 'ann', Shade: 'dark' } },
    { $distinct_id: 'ann', $set: { Age: 50 } },
    { event: 'Closed', properties: { distinct_id: '$device:device-2' } },
  ]);
  expect(records().at(-1)).not.toHaveProperty('properties.Plan');
});

test('removes profile properties that are missing now, but no others', async () => {
  outbox.add.mockClear();
  const register = (properties: object) => {
    mixpanel.registerSuperProperties({ ...properties });
    mixpanel.setProfileNames(Object.keys(properties));
  };
  mixpanel.registerSuperProperties({ Shade: 'dark' });
  register({ Age: 50, 'Medication:a': true });
  register({ Age: 50 });
  mixpanel.track('Read');
  await mixpanel.getDistinctId();
  await Promise.resolve();
  // `$unset` comes second although its cause precedes `track`: `setProfileNames` queues it from
  // within a step, behind the steps already waiting. The property itself is removed at once, so
  // `Read` lacks it.
  expect(records()).toMatchObject([
    { event: 'Read', properties: { Shade: 'dark', Age: 50 } },
    { $unset: ['Medication:a'] },
  ]);
  expect(records()[0]).not.toHaveProperty(['properties', 'Medication:a']);
});
