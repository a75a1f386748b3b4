/*
 * Replays sequences of app states through the listeners that `QVAppState` registers, and compares
 * the events that reach the bus. The first state of a row is the one at start-up.
 */
import { AppState, type AppStateStatus } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';
import { QVAppState } from './QVAppState';

test.each<[AppStateStatus[], string[]]>([
  [['background', 'active'], ['APP_MOVED_TO_FOREGROUND']],
  [['active', 'inactive'], []],
  [['inactive', 'background'], ['APP_MOVED_TO_BACKGROUND']],
  [['inactive', 'active'], ['APP_MOVED_TO_FOREGROUND']],
  [['active', 'background', 'background'], ['APP_MOVED_TO_BACKGROUND']],
])('%j emits %j once, even if initialized twice', ([first = 'active', ...laterStates], events) => {
  const trigger = jest.spyOn(notificationEventBus, 'trigger').mockReset();
  const addEventListener = jest.spyOn(AppState, 'addEventListener').mockReset();
  addEventListener.mockReturnValue({ remove: () => {} } as never);
  // Has to come before `initialize`, which copies it as the state to compare with.
  AppState.currentState = first;
  QVAppState.initialize();
  QVAppState.initialize();
  // Both registered listeners get every state. After "background", the first call for "active"
  // triggers the event and stores the state, so the second finds no change.
  for (const state of laterStates)
    for (const [, listener] of addEventListener.mock.calls) listener(state);
  expect(trigger.mock.calls.flat()).toEqual(events);
});
