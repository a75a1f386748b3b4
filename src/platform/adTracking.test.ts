/*
 * Checks that changeAdTracking takes exactly one of two ways, the prompt or the settings,
 * depending on the permission status that the mocked module reports.
 */
import { requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { changeAdTracking } from './adTracking';
import { QVUtil } from './QVUtil';

/**
 * The mocks return this same object on each call, so a row sets its status by mutating it.
 */
const mockPermission = { status: 'undetermined', granted: false };
jest.mock('expo-tracking-transparency', () => ({
  getTrackingPermissionsAsync: async () => mockPermission,
  requestTrackingPermissionsAsync: jest.fn(async () => mockPermission),
}));
jest.mock('./QVUtil', () => ({ QVUtil: { openSettings: jest.fn() } }));

test.each([
  ['undetermined', 1, 0],
  ['denied', 0, 1],
])(
  'with status "%s" shows the prompt %i times and opens the settings %i times',
  async (...values) => {
    const [status, prompts, settingsVisits] = values;
    jest.clearAllMocks();
    mockPermission.status = status;
    await changeAdTracking();
    expect(requestTrackingPermissionsAsync).toHaveBeenCalledTimes(prompts);
    expect(QVUtil.openSettings).toHaveBeenCalledTimes(settingsVisits);
  },
);
