import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';

/** Whether the screen is focused and the app is in the foreground. */
export function useIsInFront(): boolean {
  const isFocused = useIsFocused();
  const [isInBackground, setIsInBackground] = useState(false);
  useAppEvent('APP_MOVED_TO_BACKGROUND', () => setIsInBackground(true));
  useAppEvent('APP_MOVED_TO_FOREGROUND', () => setIsInBackground(false));
  return isFocused && !isInBackground;
}
