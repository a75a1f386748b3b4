import { Alert } from 'react-native';
import { strings } from '@/resources/strings';
import { isForFormerPage } from '../browser/secondPress';
import { QVAlerts } from './QVAlerts';

const alert = jest.spyOn(Alert, 'alert').mockImplementation();
const shown = () => alert.mock.lastCall ?? [];
const press = (text: string) =>
  shown()[2]
    ?.find((button) => button.text === text)
    ?.onPress?.();

beforeEach(() => alert.mockClear());

test('one alert shows at a time, and whoever asks for a second one learns it', async () => {
  const [first, second] = [jest.fn(), jest.fn()];
  const answer = QVAlerts.showAlert('First', '', first);
  expect(await QVAlerts.showAlert('Second', '', second)).toBe(false);
  expect(QVAlerts.showAlertWithCancel('Third', '', second)).toBe(false);
  expect(shown()[0]).toBe('First');

  press(strings.labels.ok);
  expect(await answer).toBe(true);
  expect(first).toHaveBeenCalledTimes(1);
  expect(second).not.toHaveBeenCalled();
  expect(QVAlerts.showAlertWithRetry('Fourth')).toBe(true);
  press(strings.labels.cancel);
});

test('a report is asked about twice, with nothing in between', () => {
  const report = jest.fn();
  QVAlerts.showReportAlert('Ann', report);
  expect(shown()[0]).toBe('Report Ann');
  press(strings.labels.report);
  expect(shown()[0]).toBe('Are you sure you want to report Ann?');
  expect(QVAlerts.showAlertWithRetry()).toBe(false);
  expect(report).not.toHaveBeenCalled();
  press(strings.labels.sure);
  expect(report).toHaveBeenCalledTimes(1);
});

test('an alert that the second tap of a double tap has closed shows again', () => {
  jest.useFakeTimers();
  const remove = jest.fn();
  isForFormerPage(100, 100);
  QVAlerts.showDestructiveAlertWithCancel('Delete?', '', 'Delete', remove);
  jest.advanceTimersByTime(200);
  press('Delete');
  expect(remove).not.toHaveBeenCalled();
  expect(alert).toHaveBeenCalledTimes(2);
  jest.advanceTimersByTime(1000);
  press('Delete');
  expect(remove).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test('an alert that the system takes away counts as cancelled and lets others show', () => {
  const [confirm, cancel] = [jest.fn(), jest.fn()];
  QVAlerts.showAlertWithCancel('Sure?', '', confirm, 'Yes', 'No', cancel);
  shown()[3]?.onDismiss?.();
  expect(cancel).toHaveBeenCalled();
  expect(confirm).not.toHaveBeenCalled();
  expect(QVAlerts.showAlertWithRetry()).toBe(true);
});
