import { AppState, type AppStateStatus } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';

let currentState: typeof AppState.currentState = null;

/** Triggers an event only when the state has changed: this listener may be registered more than once. */
function handleAppStateChange(next: AppStateStatus): void {
  const wasInactive = currentState === 'inactive' || currentState === 'background';
  const event =
    next === 'active' && wasInactive
      ? 'APP_MOVED_TO_FOREGROUND'
      : next === 'background' && currentState !== 'background'
        ? 'APP_MOVED_TO_BACKGROUND'
        : null;
  currentState = next;
  if (event) notificationEventBus.trigger(event);
}

/** Emits `APP_MOVED_TO_FOREGROUND` and `APP_MOVED_TO_BACKGROUND`. */
export const QVAppState = {
  /** Starts listening. Returns a cleanup function. */
  initialize(): () => void {
    currentState = AppState.currentState;
    const subscription = AppState.addEventListener('change', handleAppStateChange);
    return () => subscription.remove();
  },
  /** True also while the app is only "inactive", such as behind a system dialog. */
  isForeground: (): boolean => currentState === 'active' || currentState === 'inactive',
};
