import { requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { changeAdTracking } from './adTracking';
import { QVUtil } from './QVUtil';

const mockAnswer = { status: 'undetermined', granted: false };
jest.mock('expo-tracking-transparency', () => ({
  getTrackingPermissionsAsync: async () => mockAnswer,
  requestTrackingPermissionsAsync: jest.fn(async () => mockAnswer),
}));
jest.mock('./QVUtil', () => ({ QVUtil: { openSettings: jest.fn() } }));

test.each([
  ['undetermined', 1, 0],
  ['denied', 0, 1],
])('whoever is "%s" is asked %i times and sent to the settings %i times', async (...values) => {
  const [status, questions, visits] = values;
  jest.clearAllMocks();
  mockAnswer.status = status;
  await changeAdTracking();
  expect(requestTrackingPermissionsAsync).toHaveBeenCalledTimes(questions);
  expect(QVUtil.openSettings).toHaveBeenCalledTimes(visits);
});
