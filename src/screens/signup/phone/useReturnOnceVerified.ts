import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { constants } from '@/resources/constants';
import { useAppSelector } from '@/store';
import { returnToCaller } from './finishVerification';

/**
 * Leads a member back who has nothing to prove any more: the code was right, but its answer came after they had gone back, or
 * loaded the page again. Answers whether they are verified.
 */
export function useReturnOnceVerified(
  forUnverifiedUser: boolean,
  path: string | undefined,
): boolean {
  const navigation = useNavigation();
  const roleName = useAppSelector(({ user }) => user.permissions.roleName);
  const isVerified = Boolean(roleName) && roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
  const isDue = useIsFocused() && forUnverifiedUser && isVerified;
  useEffect(() => {
    if (isDue) returnToCaller(path, navigation);
  }, [isDue, path, navigation]);
  return isVerified;
}
