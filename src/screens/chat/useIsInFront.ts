import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';

/** Whether the member looks at the page: neither another one nor another app covers it. */
export function useIsInFront(): boolean {
  const isFocused = useIsFocused();
  const [isAway, setIsAway] = useState(false);
  useAppEvent('APP_MOVED_TO_BACKGROUND', () => setIsAway(true));
  useAppEvent('APP_MOVED_TO_FOREGROUND', () => setIsAway(false));
  return isFocused && !isAway;
}
