/*
 * Holds the reducer for the member's state: sign-in data and tokens, profile, settings,
 * notifications, conversations and matches. Handlers build new objects instead of altering the old
 * ones. Profiles and matches from the back end are converted with the `auth` that is stored at
 * that moment. The match list also depends on the stored conversations, but it's filtered only
 * when matches are set or refreshed, so a change to the conversations alone leaves it as it was.
 */
import { convertQuorvaneUserData } from '@/lib/memberRecords';
import { isMoreInfoComplete } from '@/lib/moreInfoProgress';
import { mergeProfile } from './mergeProfile';
import { createReducer } from '../createReducer';
import { initialState } from './initialState';
import { toLoginData } from './loginData';
import { formatListDate } from '@/lib/chatDates';
import { orderedAnswers } from './orderedAnswers';
import { mergeProfileSettings } from './settings';
import type { MatchedMember, UserState } from './types';

/** Assumed lifetime of a token that was received without an expiration time. */
const FIVE_YEARS_MS = 157_680_000_000;
const MAX_RECENT_SEARCHES = 7;

/**
 * Compares the person's `oauthId` with the `userId` of the channel members. A channel without a
 * member list counts as no match. `getOpenMatches` passes a match here, not the signed-in member.
 */
export const checkIfChatWithUserExists = (
  { oauthId }: Pick<UserState, 'oauthId'>,
  channels: UserState['messages'],
): boolean =>
  channels.some(({ members }) => members?.some(({ userId }) => userId === oauthId) ?? false);

/** Returns the matches that haven't expired and have no conversation yet. */
const getOpenMatches = (matches: MatchedMember[], { messages }: UserState) =>
  matches.filter(
    (member) => member.matchDaysRemaining >= 0 && !checkIfChatWithUserExists(member, messages),
  );

export const user = createReducer(initialState, {
  // A Set keeps the first of equal entries, so repeating a search moves it to the front instead of
  // listing it twice. With seven stored, a new eighth pushes out the oldest.
  ADD_RECENT_SEARCH: (state, { search }) => ({
    ...state,
    recentSearches: [...new Set([search, ...state.recentSearches])].slice(0, MAX_RECENT_SEARCHES),
  }),
  CLEAR_RECENT_SEARCHES: (state) => ({ ...state, recentSearches: [] }),

  // Adds a page after those already listed, without looking for duplicates, so a reload from the
  // start needs CLEAR_NOTIFICATIONS first. The unread count changes only if the response says so;
  // a count missing from such a response means 0.
  SET_USER_NOTIFICATIONS: (state, { data }) => ({
    ...state,
    notifications: [
      ...state.notifications,
      ...(data.mentionData ?? []).map((mention) => ({
        ...mention,
        date: formatListDate(mention.dateMentioned),
      })),
    ],
    notificationsPageToken: data.pageToken ?? '',
    notificationsUnreadCount: data.updateUnreadNotificationsCount
      ? (data.unreadMentionCount ?? 0)
      : state.notificationsUnreadCount,
  }),
  SET_USER_NOTIFICATION_UNREAD_COUNT: (state, { data }) => ({
    ...state,
    notificationsUnreadCount: data,
  }),
  SET_ALL_NOTIFICATION_READ: (state): UserState => ({
    ...state,
    notificationsUnreadCount: 0,
    notifications: state.notifications.map((mention) =>
      mention.status === 'unread' ? { ...mention, status: 'read' } : mention,
    ),
  }),
  // The three ids together identify a mention. `data` replaces the entry without merging, so it
  // has to be complete, including the formatted `date`.
  UPDATE_NOTIFICATION_STATUS: (state, { data }) => ({
    ...state,
    notifications: state.notifications.map((mention) =>
      mention.messageId === data.messageId &&
      mention.mentioner === data.mentioner &&
      mention.mentionee === data.mentionee
        ? data
        : mention,
    ),
  }),
  // Compares by identity: `data` must be the very object from the list, as an equal copy removes
  // nothing. The unread count stays as it is.
  DELETE_NOTIFICATION: (state, { data }) => ({
    ...state,
    notifications: state.notifications.filter((mention) => mention !== data),
  }),
  CLEAR_NOTIFICATIONS: (state) => ({
    ...state,
    notifications: [],
    notificationsPageToken: '',
    notificationsUnreadCount: 0,
  }),
  CLEAR_UNREAD_NOTIFICATIONS_COUNT: (state) => ({ ...state, notificationsUnreadCount: 0 }),

  // Empties the password that SET_USER_EMAIL_AND_PASSWORD stored, so that it doesn't stay in the
  // state after the sign-in.
  SET_USER_LOGGED_IN: (state) => ({ ...state, isLoggedIn: true, password: '' }),
  SET_AUTO_LOGGED_IN: (state, { data }) => ({ ...state, isAutoLoggedIn: data }),
  SET_OAUTH_PROVIDER: (state, { data }) => ({ ...state, oauthProvider: data }),
  TOGGLE_NEWSLETTER_OPT_IN: (state) => ({
    ...state,
    enableSubscriptionLetter: !state.enableSubscriptionLetter,
  }),
  SET_LOGIN_DATA: (state, { data }) => {
    const auth = toLoginData(state.auth, data);
    // A signed-in member may have their own setting for ads, which comes with the profile. In data stored by older versions, it's
    // unknown whether the setting is their own, so it stays until the profile has loaded.
    const { showAds, hasOwnAdSetting } = state.auth;
    // `hasOwnAdSetting` has three cases for a signed-in member. If true, `showAds` stays and
    // remains their own. If false, the new login data decides. If undefined, `showAds` stays this
    // once, but the flag becomes false, so the next login data replaces it unless SET_SHOW_ADS
    // comes first.
    const keepsSetting = state.isLoggedIn && hasOwnAdSetting !== false;
    return {
      ...state,
      auth: {
        ...auth,
        showAds: keepsSetting ? showAds : auth.showAds,
        hasOwnAdSetting: keepsSetting && hasOwnAdSetting === true,
      },
    };
  },
  SET_SHOW_ADS: (state, { data }) => ({
    ...state,
    auth: { ...state.auth, showAds: data, hasOwnAdSetting: true },
  }),

  SET_USER_DEVICE_TOKEN: (state, { data }) => ({ ...state, deviceToken: data }),
  SET_USER_APNS_TOKEN: (state, { data }) => ({ ...state, apnsToken: data }),
  SET_USER_ACCESS_TOKEN: (state, { data }) => ({
    ...state,
    accessToken: data,
    coreTokenData: { accessToken: data, accessTokenExpirationTime: Date.now() + FIVE_YEARS_MS },
  }),
  SET_USER_CORE_TOKEN_DATA: (state, { data }) => ({ ...state, coreTokenData: data }),
  SET_USER_SENDBIRD_TOKEN: (state, { data }) => ({ ...state, sendBirdAccessToken: data }),

  SET_USER_PROFILE: (state, { data }) => ({ ...state, ...data }),
  SET_USER_QV_PROFILE: (state, { data }) => {
    // The order matters: the button depends on the merged profile, so that answers kept from the
    // state count too. The fields after the spread override what the merge gave. With `||`, an
    // empty token also leaves the stored one in place.
    const profile = convertQuorvaneUserData(data, state.auth);
    const merged = mergeProfile(profile, state);
    return {
      ...merged,
      showMoreInfoButton: !isMoreInfoComplete(merged),
      // The back end only includes these tokens after a sign-in.
      sendBirdAccessToken: profile.sendBirdAccessToken || state.sendBirdAccessToken,
      streamToken: profile.streamToken || state.streamToken,
      settings: mergeProfileSettings(state.settings, profile.settings),
    };
  },
  SET_USER_EMAIL_AND_PASSWORD: (state, { data: { email, password } }) => ({
    ...state,
    email,
    password,
  }),
  SET_USER_FACEBOOK_PROFILE: (state, { data: { id, email } }) => ({ ...state, oauthId: id, email }),
  // The prefix keeps the ids of the two providers apart: 123 becomes "google-123" here, but stays
  // "123" for Facebook.
  SET_USER_GOOGLE_PROFILE: (state, { data: { id, email } }) => ({
    ...state,
    oauthId: `google-${id}`,
    email,
  }),
  // Copies just these fields and ignores others in `data`. A field that `data` lacks becomes
  // undefined, so callers must pass all of them.
  SET_USER_BASIC_PROFILE: (state, { data }) => ({
    ...state,
    displayName: data.displayName,
    firstName: data.firstName,
    lastName: data.lastName,
    location: data.location,
    email: data.email,
    birthDate: data.birthDate,
    gender: data.gender,
    genderCode: data.genderCode,
    genderText: data.genderText,
    photos: data.photos,
    zipCode: data.zipCode,
  }),
  SET_USER_DIAGNOSIS: (state, { data }) => ({
    ...state,
    yearDiagnosed: data.yearDiagnosed,
    monthDiagnosed: data.monthDiagnosed,
    msType: data.msType,
    msTypeCode: data.msTypeCode,
    whoKnows: data.whoKnows,
    whoKnowsCode: data.whoKnowsCode,
  }),
  SET_USER_ICEBREAKER_QUESTION: (state, { data: { question, questionText, questionCode } }) => ({
    ...state,
    question,
    questionText,
    questionCode,
  }),
  // Both values come from one call, so the selection and the list made from it stay in step.
  SET_USER_MEDICATIONS: (state, { data }) => {
    const [selectedMedications, medications] = orderedAnswers(data.selectedMedications);
    return { ...state, selectedMedications, medications };
  },
  SET_USER_SYMPTOMS: (state, { data }) => {
    const [selectedSymptoms, symptoms] = orderedAnswers(data.selectedSymptoms);
    return { ...state, selectedSymptoms, symptoms };
  },
  SET_USER_MORE_INFO: (state, { data }) => ({ ...state, ...data }),
  SET_SHOW_MORE_INFO_BUTTON: (state, { data }) => ({ ...state, showMoreInfoButton: data }),
  RESET_USER_DATA: (state) => ({
    ...state,
    personalityType: {},
    medications: [],
    selectedMedications: {},
    topics: {},
  }),

  SET_USER_SETTINGS: (state, { data }) => ({ ...state, settings: { ...state.settings, ...data } }),
  UPDATE_USER_SETTING: (state, { data: { setting, value } }) => ({
    ...state,
    settings: { ...state.settings, [setting]: value },
  }),

  // The initial count is taken from the first list and then kept: after lists of 3 and 5
  // conversations it's still 3. A first count of 0 is kept too, because `??` replaces only null
  // and undefined.
  SET_USER_MESSAGES: (state, { data }) => ({
    ...state,
    messages: data,
    initialMessageCount: state.initialMessageCount ?? data.length,
  }),
  SET_USER_INITIAL_MESSAGE_COUNT: (state, { data }) => ({ ...state, initialMessageCount: data }),
  // Toggles `readUnreadMessage`, despite the action's name. No effect in this app: only sample data of sister apps has it.
  SET_MESSAGE_READ: (state, { data }) => ({
    ...state,
    messages: state.messages.map((channel) =>
      channel.messageId === data
        ? { ...channel, readUnreadMessage: !channel.readUnreadMessage }
        : channel,
    ),
  }),
  DELETE_MESSAGE: (state, { data }) => ({
    ...state,
    messages: state.messages.filter(({ url }) => url !== data.url),
  }),
  // Also moves the conversation to the top of the list. Changes nothing if the conversation has no last message yet, or already
  // has this one.
  SET_LAST_MESSAGE_FOR_CHANNEL: (state, { data: { channel, lastMessage } }) => {
    const index = state.messages.findLastIndex(
      (channelInList) =>
        channelInList.url === channel?.url &&
        channelInList.lastMessage &&
        channelInList.lastMessage.messageId !== lastMessage?.messageId,
    );
    // If nothing was found, the index is -1 and this is undefined. The same state object is then
    // returned, so nothing counts as changed.
    const updated = state.messages[index];
    if (!updated || !lastMessage) return state;
    return {
      ...state,
      messages: [
        { ...updated, lastMessage },
        ...state.messages.filter((other) => other !== updated),
      ],
    };
  },

  SET_USER_MATCH_HISTORY: (state, { data = [] }) => {
    // Converted first, because the filter reads `oauthId` and `matchDaysRemaining` from the member
    // record. The date of the match is added to the user's data for the conversion.
    const matches = data.map(({ matchData, userInfo }) =>
      convertQuorvaneUserData({ ...userInfo, dateMatched: matchData?.dateMatched }, state.auth),
    );
    return { ...state, matchHistory: getOpenMatches(matches, state) };
  },
  // Dispatch this after the conversations have changed, to drop matches who now have one. It can
  // only shorten the list: the remaining days aren't recalculated, and a dropped match returns
  // only with SET_USER_MATCH_HISTORY.
  REFRESH_USER_MATCH_HISTORY: (state) => ({
    ...state,
    matchHistory: getOpenMatches(state.matchHistory, state),
  }),
  SET_USER_CHAT_GROUP_ACTIVITIES: (state, { data }) => ({ ...state, chatGroupActivities: data }),
});
