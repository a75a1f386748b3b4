/*
 * Flattens the nested member records of the back end into the flat records that the apps work
 * with. A full member is assembled from separate parts for identity, private account fields,
 * profile answers, settings and match state, and the exported setters copy single parts into an
 * existing record. Entries of member lists take their own path, with other field names, null for
 * some missing values and another date format. Each part passes through `omitUndefined`, so
 * undefined means "not sent" and disappears, whereas null, false and empty values are kept.
 */
import {
  ActivityStatus,
  AppName,
  MatchRequestUiStatus,
  multipleChoices,
  singleChoices,
  type ChoiceFields,
  type ChoiceName,
  type CodeText,
  type CoreUser,
  type HydratedUserProfile,
  type PermissionObject,
  type PermissionRole,
  type UserAccount,
  type UserProfile,
  type UserResponseAnswers,
  type UserResponseIdentity,
  type UserResponseMatchState,
  type UserResponseObject,
  type UserResponseOwn,
  type UserResponseSettings,
  type UserRole,
} from '../model';
import { ensureDate, getAge, getDateStringFromDate, isDate, isNotEmpty } from '../utils';

/** Requires every key but allows undefined values, so that the compiler reports forgotten fields. */
type Complete<Fields> = { [Name in keyof Required<Fields>]: Fields[Name] };

/**
 * Deletes undefined fields. The app merges these records into its state, where an explicit undefined would overwrite a
 * known value.
 */
const omitUndefined = <Fields extends object>(fields: Fields): Fields => {
  for (const name in fields) {
    // Changes the object it was given, so callers must pass a newly built one, as the callers here
    // do with object literals.
    if (fields[name] === undefined) delete fields[name];
  }
  return fields;
};

const parseDate = (value: string | Date | null | undefined): Date | undefined => {
  // Empty texts and null count as no date.
  const date = value ? ensureDate(value) : undefined;
  // Unparseable input ends up as undefined here, so callers never format an invalid date.
  return isDate(date) ? date : undefined;
};

/**
 * Returns the start of the birthday in local time. The back end sends midnight UTC, which in America is still the previous
 * day.
 */
const parseBirthDate = (value: UserProfile['birthDate']): Date | undefined => {
  const date = parseDate(value);
  // Reads the day in UTC and rebuilds it in local time. For example, midnight UTC on 9 March 1975
  // is 18:00 on 8 March at UTC-6, and the result is local midnight on 9 March.
  return date && new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
};

/** Decodes a form-encoded text. Texts that were stored unencoded are returned unchanged. */
const decodeFormText = (text: string): string => {
  try {
    // Plus signs must be replaced before decoding. An encoded plus is still '%2B' at that point,
    // so 'a%2Bb+c' becomes 'a+b c'; in the reverse order both would turn into spaces.
    return decodeURIComponent(text.replaceAll('+', '%20'));
  } catch {
    // `decodeURIComponent` throws on a malformed escape, as in '100% stress'. The untouched
    // argument is returned, so its plus signs survive as well.
    return text;
  }
};

/** Returns a role's permission flags, with the role and its badge. */
export const getPermissionObject = ({ role }: { role: UserRole }): PermissionObject => {
  const { code, badge, permissions } = role;
  // Without a badge the fields are left out entirely, so `showBadge` is either true or absent,
  // never false.
  const badgeFields: Omit<PermissionRole, 'code'> = badge
    ? {
        hexColor: badge.hexColor,
        badgeImageUrl: badge.image?.url,
        imageHeight: badge.imageHeight,
        imageWidth: badge.imageWidth,
        showBadge: true,
        title: badge.text,
      }
    : {};
  // The flags are spread first, so a flag named `role` or `roleName` can't replace the real
  // values.
  return { ...permissions, role: omitUndefined({ code, ...badgeFields }), roleName: code };
};

/**
 * The member's one id fills four fields: `id`, `analyticsId`, `oauthId` and `userId`. The status
 * is a constant and doesn't come from the back end.
 */
const identityOf = (user: CoreUser): UserResponseIdentity => {
  const { _id: id, userAccount, userProfile } = user;
  // A missing or empty photo list gives an empty text and an empty list, so both photo fields are
  // present even for members without photos.
  const [profilePic = '', ...extraProfilePics] =
    userProfile.profilePhotos?.map(({ url }) => url) ?? [];
  return omitUndefined({
    id,
    analyticsId: id,
    displayName: userProfile.username,
    profilePic,
    extraProfilePics,
    oauthId: id,
    oauthProvider: userAccount.oauthProvider,
    status: ActivityStatus.ACTIVE,
    userId: id,
    permissions: userAccount.role ? getPermissionObject({ role: userAccount.role }) : undefined,
  });
};

/** Account fields that only the member themselves may see. */
const privateFieldsOf = (user: CoreUser): UserResponseOwn => {
  const { blockStatus, reportStatus, ...account } = user.userAccount;
  // If the block or report status is missing, its fields are omitted, so a merge keeps the lists
  // that the app already has. `Complete` makes the compiler demand an entry for each field, even
  // one that may be undefined.
  return omitUndefined<Complete<UserResponseOwn>>({
    emailAddress: account.emailAddress,
    updateInSendBird: true,
    accessToken: user.accessToken,
    accessTokenExpirationTime: user.accessTokenExpirationTime,
    sendBirdAccessToken: user.sendbirdToken,
    streamToken: user.streamToken,
    blockedUserIds: blockStatus?.blockedByMe,
    blockedByUserIds: blockStatus?.blockedMe,
    reportedPostIds: reportStatus?.reportedPosts,
    supportedPostIds: reportStatus?.supportedPosts,
    chatGroupActivities: account.chatGroupActivities,
    hiddenUserIds: account.hiddenUserIds,
  });
};

/**
 * Accepts a partial profile so that the caller can pass an empty one for other apps. All six
 * fields are then undefined, and `omitUndefined` in `profileOf` removes them.
 */
const womensHealthOf = ({ womensHealth }: Partial<UserProfile>) => ({
  pathology2MenopauseStatus: womensHealth?.menopausal,
  pregnancy: womensHealth?.pregnant,
  pathology1Answered: womensHealth?.pathology?.answered,
  pathology1Er: womensHealth?.pathology?.er,
  pathology1Pr: womensHealth?.pathology?.pr,
  pathology1Her2: womensHealth?.pathology?.her2,
});

/** Returns the codes and texts of the chosen options, by field name. */
const choicesOf = (profile: UserProfile): Complete<ChoiceFields> => {
  const fields: ChoiceFields = {};
  for (const [list, { code, text }] of Object.entries(singleChoices)) {
    // The back end sends a list even for questions with one answer; only its first entry counts.
    // No answer leaves both fields undefined, to be removed by the caller.
    const [chosen] = profile[list as ChoiceName] ?? [];
    fields[code] = chosen?.code;
    fields[text] = chosen?.text;
  }
  for (const [list, { codes, texts }] of Object.entries(multipleChoices)) {
    const chosen = profile[list as ChoiceName] ?? [];
    // Unanswered questions get no fields at all, not empty lists. With the interests books and
    // music, `personalityTypeCodeList` holds two codes and `personalityTypeTextList` the two
    // matching texts, in the same order.
    if (chosen.length === 0) continue;
    fields[codes] = chosen.map(({ code }) => code);
    fields[texts] = chosen.map(({ text }) => text);
  }
  // The cast covers the keys skipped above. They may be missing at runtime, which makes no
  // difference because the caller removes undefined fields anyway.
  return fields as Complete<ChoiceFields>;
};

const profileOf = (
  profile: UserProfile,
  isOwnRecord: boolean,
  appName: string,
): UserResponseAnswers => {
  const { gender, locationInfo } = profile;
  // Undefined for other members, which blanks the names, the last name's initial, the geo code and
  // the zip code below. A new private profile field must be read from here and not from `profile`.
  const ownProfile = isOwnRecord ? profile : undefined;
  // The ISO text is in UTC, so its first ten characters are the UTC day whatever the device's time
  // zone: '1975-03-09T23:30:00-05:00' gives '1975-03-10'.
  const birthDate = parseDate(profile.birthDate)?.toISOString().slice(0, 10);
  const ageOption = profile.dependentOptions?.[0];
  const icebreaker = profile.icebreakerQuestions?.[0];
  const patientType = profile.patientTypes?.[0];
  // A blank text counts as no question. It has to become undefined here, because the `??` below
  // would let an empty text win over the chosen option.
  const customQuestion = isNotEmpty(profile.customIcebreakerQuestionText)
    ? profile.customIcebreakerQuestionText
    : undefined;

  // `birthYear` works because `parseInt` stops at the first hyphen, so '1975-03-09' gives 1975.
  // `childStatus` and `hasChildren` are true or absent, never false. A missing trigger text
  // becomes null and therefore stays in the record, unlike other missing answers.
  return omitUndefined<Complete<UserResponseAnswers>>({
    gender: gender?.text,
    genderCode: gender?.code,
    genderText: gender?.text,
    location: locationInfo?.location,
    state: locationInfo?.state,
    countryCode: locationInfo?.countryCode,
    countryName: locationInfo?.countryName,
    yearDiagnosed: profile.yearDiagnosed,
    monthDiagnosed: profile.monthDiagnosed,
    birthDate,
    birthYear: birthDate ? parseInt(birthDate, 10) : undefined,
    ...choicesOf(profile),
    // `dependentOptions` are the ages of the member's children.
    childStatus: ageOption && true,
    hasChildren: ageOption && true,
    questionText: customQuestion ?? icebreaker?.text,
    question: customQuestion,
    patientTypeCode: patientType?.code,
    patientTypeText: patientType?.text,
    customTriggerText: isNotEmpty(profile.customTriggerText)
      ? decodeFormText(profile.customTriggerText)
      : null,
    firstName: ownProfile?.firstName,
    lastName: ownProfile?.lastName,
    lastNameInitial: ownProfile?.lastName?.charAt(0),
    geoCode: ownProfile?.locationInfo?.geoCode,
    zipCode: ownProfile?.locationInfo?.zipCode,
    aboutMe: profile.aboutMe,
    severity: profile.severity,
    ...womensHealthOf(appName === AppName.VDR ? profile : {}),
  });
};

/**
 * Applies no defaults: a setting that the back end didn't send is omitted, while an explicit false
 * is kept. The defaults are set when the account is created.
 */
const settingsOf = ({ settings, matching }: UserAccount): UserResponseSettings =>
  omitUndefined<Complete<UserResponseSettings>>({
    dailyMatch: settings?.enableDailyMatch,
    enableSubscriptionLetter: settings?.subscribedToNewsletter,
    matchPaused: matching?.dailyMatchPaused,
    openToCommunity: settings?.openToCommunity,
    pushEnabledForGroupsMarketing: settings?.pushEnabledForGroupsMarketing,
    pushEnabledForNewsAndTips: settings?.pushEnabledForNewsAndTips,
    showLocation: settings?.showLocation,
  });

type MatchState = Pick<UserProfile, 'matchRequestStatus' | 'online'>;

/**
 * The four flags are booleans even without a request status, in which case all are false, so
 * merging the result clears an earlier match state. Only `online` can be omitted.
 */
const matchStateOf = ({ matchRequestStatus, online }: MatchState): UserResponseMatchState =>
  omitUndefined({
    matched: matchRequestStatus === MatchRequestUiStatus.MATCHED,
    matchRequestDenied: matchRequestStatus === MatchRequestUiStatus.REQUEST_DENIED,
    matchRequestReceived: matchRequestStatus === MatchRequestUiStatus.REQUEST_RECEIVED,
    matchRequestSent: matchRequestStatus === MatchRequestUiStatus.REQUEST_SENT,
    online,
  });

/** Copies the profile's answers to `response`. */
export const setProfileDataInResponse = (
  profile: UserProfile,
  response: Partial<UserResponseObject>,
  isOwnRecord: boolean,
  appName: string,
): void => {
  // Answers missing from the profile leave existing values in `response` untouched. The exception
  // is `customTriggerText`, which is overwritten with null.
  Object.assign(response, profileOf(profile, isOwnRecord, appName));
};

/** Copies the account's settings to `response`. */
export const setSettingsDataInResponse = (
  account: UserAccount,
  response: Partial<UserResponseObject>,
): void => {
  Object.assign(response, settingsOf(account));
};

/** Copies the match state and the online status to `response`. */
export const setUserState = (state: MatchState, response: Partial<UserResponseObject>): void => {
  Object.assign(response, matchStateOf(state));
};

/** Converts a member to a flat record. Private fields are only included in the member's own record. */
export const convertToUserResponseObject = (
  user: CoreUser,
  isOwnRecord: boolean,
  appName: string,
): UserResponseObject => ({
  ...identityOf(user),
  ...(isOwnRecord && privateFieldsOf(user)),
  ...profileOf(user.userProfile, isOwnRecord, appName),
  ...settingsOf(user.userAccount),
  ...matchStateOf(user.userProfile),
});

/** Converts an entry of a member list to a flat record. */
export const convertHydratedUserToResponseObject = (
  profile: HydratedUserProfile,
): UserResponseObject => {
  const { _id: id, locationInfo } = profile;
  // Local midnight of the birthday is used for both the age and the date text, so the two agree.
  // On 8 March 2024, a birth date of 9 March 1975 gives the age 48 and '1975-3-9'. Full member
  // records use '1975-03-09' instead, so the two formats can't be compared as texts.
  const birthDate = parseBirthDate(profile.birthDate);
  // The option lists are required in a list entry, so they are read without a null check, but the
  // first element of an empty list is still undefined.
  const ageOption = profile.dependentOptions[0];
  const icebreaker = profile.icebreakerQuestions[0];
  const allTextsOf = (list: readonly CodeText[]) => list.map(({ text }) => text);

  // Values set to null here, such as `emailAddress`, survive `omitUndefined`, while undefined ones
  // such as a missing photo are dropped. `openToCommunity` is a constant and not read from the
  // entry. `setQuestion` holds either the member's own text or the whole option object, so code
  // that reads it must handle both.
  return omitUndefined({
    id,
    userId: id,
    displayName: profile.username,
    emailAddress: null,
    lastUpdated: null,
    monthDiagnosed: profile.monthDiagnosed,
    online: profile.online,
    openToCommunity: true,
    profilePic: profile.profilePhotos?.[0]?.url,
    yearDiagnosed: profile.yearDiagnosed,
    age: birthDate ? getAge(birthDate) : null,
    birthDate: birthDate ? getDateStringFromDate(birthDate) : null,
    ageOptionCode: ageOption?.code,
    ageOptionText: ageOption?.text,
    ageOptionTexts: allTextsOf(profile.dependentOptions),
    countryCode: locationInfo?.countryCode,
    countryName: locationInfo?.countryName,
    location: locationInfo?.location,
    state: locationInfo?.state,
    diseaseTypeName: profile.diseaseTypes[0]?.text,
    diseaseTypeNames: allTextsOf(profile.diseaseTypes),
    setQuestion: profile.customIcebreakerQuestionText || icebreaker,
    setQuestionCode: icebreaker?.code ?? null,
    questionText: icebreaker?.text,
    questionTexts: allTextsOf(profile.icebreakerQuestions),
    relationshipStatusText: profile.relationshipStatuses[0]?.text,
    relationshipStatusTexts: allTextsOf(profile.relationshipStatuses),
    whoKnowsText: profile.disclosureStatuses[0]?.text,
    whoKnowsTexts: allTextsOf(profile.disclosureStatuses),
    workStatusText: profile.employmentStatuses[0]?.text,
    workStatusTexts: allTextsOf(profile.employmentStatuses),
    ...matchStateOf(profile),
  });
};
