import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { goBackOr } from '@/services/navigation/goBackOr';
import type { ModeratedMember } from '@/services/navigation/routeParams';

/** Returns the member that a page is about. A browser reload loses this parameter: the page then closes. */
export function useModeratedMember(memberParam: ModeratedMember | undefined): ModeratedMember {
  const navigation = useNavigation();
  const hasMember = Boolean(memberParam?.id);
  useEffect(() => {
    if (!hasMember) goBackOr('Tabs', navigation);
  }, [hasMember, navigation]);
  return memberParam ?? {};
}
