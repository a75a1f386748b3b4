import { constants } from '@/resources/constants';

/**
 * Everything that `deviceStore` keeps, by whose it is. What is a member's goes when their session ends; what is the
 * device's is there for whoever comes next, and says nothing about anybody. A key that doesn't stand here doesn't compile.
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
  consent: 'member', // who answers before they sign in keeps it until they are out again
  consentNavigationState: 'member',
  photoPlace: 'member',

  [constants.ADMIN_MOCK_LOCATION]: 'device',
  [constants.ENABLE_MFA]: 'device', // a log-out notes it for the sign-in that follows
  [constants.HINTS_PROFILE_BUTTON]: 'device',
  [constants.PREVIOUS_INITIAL_NOTIFICATION_ID]: 'device', // or the next member would follow the former one's tap
  [constants.PUSH_OPT_IN_SHOWN]: 'device',
  hasOldPushToken: 'device',
  restartedAt: 'device',
  mixpanel: 'device', // begins afresh with each member
  'saved-passkeys': 'device', // without them nobody could sign in by passkey alone
} as const;

/** The slices of the app's state, what analytics hasn't got yet, and the photos of what is unsent. */
type MemberRecord = `store.${string}` | `unsent-${string}` | `photo.${string}`;

export type DeviceKey = keyof typeof owners | MemberRecord;

const isRecord = (key: string): boolean => /^(store\.|unsent-|photo\.)/.test(key);

export const isMembers = (key: string): boolean =>
  isRecord(key) || owners[key as keyof typeof owners] === 'member';
