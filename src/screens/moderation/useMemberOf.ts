import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { goBackOr } from '@/services/navigation/goBackOr';
import type { ModeratedMember } from '@/services/navigation/routeParams';

/** The member a page is about. Reloading a browser's page loses them, and the page is left. */
export function useMemberOf(given: ModeratedMember | undefined): ModeratedMember {
  const navigation = useNavigation();
  const isKnown = Boolean(given?.id);
  useEffect(() => {
    if (!isKnown) goBackOr('Tabs', navigation);
  }, [isKnown, navigation]);
  return given ?? {};
}
