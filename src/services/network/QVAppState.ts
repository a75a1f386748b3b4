import { AppState, type AppStateStatus } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';

let currentState: AppStateStatus | null = null;

/** Raises an event only for what differs from the state known so far. */
function handleAppStateChange(next: AppStateStatus): void {
  const wasAway = currentState === 'inactive' || currentState === 'background';
  const event =
    next === 'active' && wasAway
      ? 'APP_MOVED_TO_FOREGROUND'
      : next === 'background' && currentState !== 'background'
        ? 'APP_MOVED_TO_BACKGROUND'
        : null;
  currentState = next;
  if (event) notificationEventBus.trigger(event);
}

/** Tells the app when it comes to the front and when it leaves. */
export const QVAppState = {
  /** Gives back the end of it. */
  initialize(): () => void {
    currentState = AppState.currentState;
    const watch = AppState.addEventListener('change', handleAppStateChange);
    return () => watch.remove();
  },
  /** An app that is only covered for a moment counts as in front. */
  isForeground: (): boolean => currentState === 'active' || currentState === 'inactive',
};
