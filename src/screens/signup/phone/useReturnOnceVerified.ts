import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { constants } from '@/resources/constants';
import { useAppSelector } from '@/store';
import { returnToCaller } from './finishVerification';

/**
 * Leaves the verification pages if a signed-in member is already verified, for example because they went back or reloaded the page
 * before the response to their code arrived. Returns whether they are verified.
 */
export function useReturnOnceVerified(isSignedIn: boolean, callerKey: string | undefined): boolean {
  const navigation = useNavigation();
  const roleName = useAppSelector(({ user }) => user.permissions.roleName);
  const isVerified = Boolean(roleName) && roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
  const shouldReturn = useIsFocused() && isSignedIn && isVerified;
  useEffect(() => {
    if (shouldReturn) returnToCaller(callerKey, navigation);
  }, [shouldReturn, callerKey, navigation]);
  return isVerified;
}
