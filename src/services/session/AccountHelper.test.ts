/*
 * Runs a sign-up twice in the test app, first with a rejected request and then with a successful
 * one, and examines the records that analytics passes to a replaced outbox.
 */
import { mixpanel } from '@/platform/collector/mixpanel';
import { push } from '@/platform/push';
import { startTestApp } from '@/store/testApp';
import { AccountHelper } from './AccountHelper';
import { setAppStore } from './appStore';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables whose names
 * start with `mock`.
 */
const mockRecords: object[] = [];
jest.mock('@/platform/collector/outbox', () => ({
  createOutbox: () => ({ add: (record: object) => mockRecords.push(record) }),
}));

test('the event for a finished sign-up includes the profile, but a failed sign-up reports nothing of it', async () => {
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  jest.spyOn(console, 'warn').mockImplementation();
  await mixpanel.initialize();
  const app = await startTestApp();
  setAppStore(app.store);
  await app.actions.setUserProfile({ oauthProvider: 'quorvane', diseaseTypeCode: 'vdr-ii' });
  const path = '/core/native/createUserProfile';
  await app.mockResponseOnce(path, { status: 400, body: {} });
  await expect(AccountHelper.createUser()).rejects.toBeDefined();
  // Searching the serialized records finds the value in whichever event or property it appears.
  expect(JSON.stringify(mockRecords)).not.toContain('vdr-ii');

  // The ID comes from this response, so the event can only contain 'wren' after the account was
  // created.
  await app.mockResponseOnce(path, { body: { data: { user: { oauthId: 'wren' } } } });
  await AccountHelper.createUser();
  expect(mockRecords).toContainEqual({
    event: 'Onboarding:AccountCreation:Complete',
    properties: expect.objectContaining({ Type: 'Email', UserID: 'wren', DiseaseType: 'vdr-ii' }),
  });
  await app.stop();
});
