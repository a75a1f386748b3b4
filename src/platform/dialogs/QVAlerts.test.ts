/*
 * Checks the alerts through the arguments that reach a mocked `Alert.alert`, so no real dialog
 * opens and buttons are pressed by their label. The calls run through `QVAlerts` and the dialog
 * function below it, including its guard against double taps. Whether an alert is open is module
 * state that outlives a test, so a test has to close its alert before the next one starts.
 */
import { Alert, AppState, type AppStateStatus } from 'react-native';
import { strings } from '@/resources/strings';
import { isForPreviousPage } from '../browser/doublePress';
import { openModalCount } from '../Modal';
import { QVAlerts } from './QVAlerts';

const alert = jest.spyOn(Alert, 'alert').mockImplementation();
const shown = () => alert.mock.lastCall ?? [];
/**
 * Runs the guarded `onPress` that the system would call. A label that isn't there does nothing, so
 * the expectations after it have to notice.
 */
const press = (text: string) =>
  shown()[2]
    ?.find((button) => button.text === text)
    ?.onPress?.();

beforeEach(() => alert.mockClear());

test('shows one alert at a time, and returns false for a second one', async () => {
  const [first, second] = [jest.fn(), jest.fn()];
  // Not awaited here, because the promise stays pending until OK is pressed. The alert is already
  // open when `showAlert` returns.
  const isShown = QVAlerts.showAlert('First', '', first);
  expect(await QVAlerts.showAlert('Second', '', second)).toBe(false);
  expect(QVAlerts.showAlertWithCancel('Third', '', second)).toBe(false);
  expect(shown()[0]).toBe('First');

  press(strings.labels.ok);
  expect(await isShown).toBe(true);
  expect(first).toHaveBeenCalledTimes(1);
  expect(second).not.toHaveBeenCalled();
  expect(QVAlerts.showAlertWithRetry('Fourth')).toBe(true);
  press(strings.labels.cancel);
});

test('asks twice before reporting a member, without other alerts in between', () => {
  const report = jest.fn();
  QVAlerts.showReportAlert('Ann', report);
  expect(shown()[0]).toBe('Report Ann');
  press(strings.labels.report);
  expect(shown()[0]).toBe('Are you sure you want to report Ann?');
  // The first dialog's Report button doesn't reset the open flag, so both steps block other
  // alerts.
  expect(QVAlerts.showAlertWithRetry()).toBe(false);
  expect(report).not.toHaveBeenCalled();
  press(strings.labels.sure);
  expect(report).toHaveBeenCalledTimes(1);
});

test('shows an alert again that was closed by the second tap of a double tap', () => {
  jest.useFakeTimers();
  const remove = jest.fn();
  isForPreviousPage(100, 100);
  QVAlerts.showDestructiveAlertWithCancel('Delete?', '', 'Delete', remove);
  // On an iPhone, the guard subtracts 300 ms from the time of the press: 200 - 300 puts this tap
  // 100 ms before the alert appeared.
  jest.advanceTimersByTime(200);
  press('Delete');
  expect(remove).not.toHaveBeenCalled();
  expect(alert).toHaveBeenCalledTimes(2);
  jest.advanceTimersByTime(700); // the test runs as an iPhone, which reports a tap after 300 ms
  press('Delete');
  expect(remove).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test('an alert that appears long after the last tap can be answered immediately', () => {
  jest.useFakeTimers();
  isForPreviousPage(100, 100);
  jest.advanceTimersByTime(3000);
  QVAlerts.showAlertWithRetry();
  // 400 - 300 puts the tap 100 ms after the alert appeared, but 3100 ms after the earlier one.
  jest.advanceTimersByTime(400);
  press(strings.labels.cancel);
  expect(alert).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test('counts as an open modal until it has faded out', () => {
  jest.useFakeTimers();
  const initialCount = openModalCount.get();
  jest.advanceTimersByTime(3000);
  QVAlerts.showAlertWithRetry();
  jest.advanceTimersByTime(3000);
  press(strings.labels.cancel);
  // The press has already reported the closing, but the count drops only after a delay.
  expect(openModalCount.get()).toBe(initialCount + 1);
  jest.advanceTimersByTime(3000);
  expect(openModalCount.get()).toBe(initialCount);
  jest.useRealTimers();
});

test('shows an alert that is requested in the background when the app is active again', () => {
  const listeners = new Set<(state: AppStateStatus) => void>();
  const addEventListener = jest.spyOn(AppState, 'addEventListener');
  addEventListener.mockImplementation((_, listener: (state: AppStateStatus) => void) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  });
  const changeState = (state: AppStateStatus) => {
    // The dialog reads `currentState` first and subscribes only if the app isn't active, so both
    // have to change.
    AppState.currentState = state;
    for (const listener of [...listeners]) listener(state);
  };

  changeState('background');
  expect(QVAlerts.showAlertWithRetry('Not sent')).toBe(true);
  changeState('inactive');
  expect(alert).not.toHaveBeenCalled();
  changeState('active');
  // If the listener were still subscribed, this second change would show the alert twice.
  changeState('active');
  expect(alert).toHaveBeenCalledTimes(1);
  shown()[3]?.onDismiss?.();
});

test('treats an alert that the system dismisses as cancelled, and can show others afterwards', () => {
  const [confirm, cancel] = [jest.fn(), jest.fn()];
  QVAlerts.showAlertWithCancel('Sure?', '', confirm, 'Yes', 'No', cancel);
  // Bypasses the guarded buttons: the dialog looks up the button with the `cancel` style and runs
  // its callback, which also resets the open flag.
  shown()[3]?.onDismiss?.();
  expect(cancel).toHaveBeenCalled();
  expect(confirm).not.toHaveBeenCalled();
  expect(QVAlerts.showAlertWithRetry()).toBe(true);
});
