import { constants } from '@/resources/constants';

/**
 * All keys of `deviceStore`, and whether a value belongs to the member or the device. Member data is removed when the session
 * ends. Device data stays for the next member, so it must not be personal. Other keys don't compile.
 */
const owners = {
  [constants.APP_STARTED]: 'member',
  [constants.ENABLE_NOTIFICATIONS_BAR_COUNT]: 'member',
  [constants.HINTS_GROUP_MENTIONS]: 'member',
  [constants.HINTS_MATCHING_TOGGLE]: 'member',
  [constants.OPENED_PUSH_NOTIFICATION]: 'member',
  [constants.TAB_BAR_UNREAD_COUNT_ASYNC_KEY]: 'member',
  [constants.UNSENT_MESSAGES]: 'member',
  [constants.USER_IS_LOGGED_IN]: 'member',
  consent: 'member', // consent given before signing in stays until the next sign-out
  consentNavigationState: 'member', // the screen to reopen after a change of consent has restarted the app
  photoPlace: 'member', // the screen to reopen if Android closes the app while the member picks a photo

  [constants.ADMIN_MOCK_LOCATION]: 'device',
  [constants.ENABLE_MFA]: 'device', // set on sign-out for the next sign-in
  [constants.HINTS_PROFILE_BUTTON]: 'device',
  [constants.PREVIOUS_INITIAL_NOTIFICATION_ID]: 'device', // IDs of handled pushes, which must not open again for the next member
  [constants.PUSH_OPT_IN_SHOWN]: 'device',
  hasOldPushToken: 'device', // set if the previous member's push token couldn't be deleted yet
  restartedAt: 'device',
  mixpanel: 'device', // reset for each member
  'saved-passkeys': 'device', // needed to sign in by passkey alone
} as const;

/** Slices of the app's state, unsent analytics records, and photos of unsent posts. */
type PrefixedMemberKey = `store.${string}` | `unsent-${string}` | `photo.${string}`;

export type DeviceKey = keyof typeof owners | PrefixedMemberKey;

const isPrefixedMemberKey = (key: string): boolean => /^(store\.|unsent-|photo\.)/.test(key);

export const isMemberKey = (key: string): boolean =>
  isPrefixedMemberKey(key) || owners[key as keyof typeof owners] === 'member';
