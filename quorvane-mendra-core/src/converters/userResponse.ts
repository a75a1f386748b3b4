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

/** Every field has to be named, be it without a value: none can be forgotten. */
type Complete<Fields> = { [Name in keyof Required<Fields>]: Fields[Name] };

/**
 * Leaves out the fields without a value. The app lays these records over what it holds, and there a
 * field that is present but undefined would wipe what was known.
 */
const present = <Fields extends object>(fields: Fields): Fields => {
  for (const name in fields) {
    if (fields[name] === undefined) delete fields[name];
  }
  return fields;
};

const dateOf = (value: string | Date | null | undefined): Date | undefined => {
  const date = value ? ensureDate(value) : undefined;
  return isDate(date) ? date : undefined;
};

/** The text as the member wrote it. One that was stored unencoded stays as it is. */
const decodeFormText = (text: string): string => {
  try {
    return decodeURIComponent(text.replaceAll('+', '%20'));
  } catch {
    return text;
  }
};

/** The permission flags of an account's role, with the role and its badge. */
export const getPermissionObject = ({ role }: { role: UserRole }): PermissionObject => {
  const { code, badge, permissions } = role;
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
  return { ...permissions, role: present({ code, ...badgeFields }), roleName: code };
};

const identityOf = (user: CoreUser): UserResponseIdentity => {
  const { _id: id, userAccount, userProfile } = user;
  const [profilePic = '', ...extraProfilePics] =
    userProfile.profilePhotos?.map(({ url }) => url) ?? [];
  return present({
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

/** What nobody but the member gets to see of an account. */
const privateFieldsOf = (user: CoreUser): UserResponseOwn => {
  const { blockStatus, reportStatus, ...account } = user.userAccount;
  return present<Complete<UserResponseOwn>>({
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

const womensHealthOf = ({ womensHealth }: Partial<UserProfile>) => ({
  pathology2MenopauseStatus: womensHealth?.menopausal,
  pregnancy: womensHealth?.pregnant,
  pathology1Answered: womensHealth?.pathology?.answered,
  pathology1Er: womensHealth?.pathology?.er,
  pathology1Pr: womensHealth?.pathology?.pr,
  pathology1Her2: womensHealth?.pathology?.her2,
});

/** The chosen options. A question without an answer has no fields. */
const choicesOf = (profile: UserProfile): Complete<ChoiceFields> => {
  const fields: ChoiceFields = {};
  for (const [list, { code, text }] of Object.entries(singleChoices)) {
    const [chosen] = profile[list as ChoiceName] ?? [];
    fields[code] = chosen?.code;
    fields[text] = chosen?.text;
  }
  for (const [list, { codes, texts }] of Object.entries(multipleChoices)) {
    const chosen = profile[list as ChoiceName] ?? [];
    if (chosen.length === 0) continue;
    fields[codes] = chosen.map(({ code }) => code);
    fields[texts] = chosen.map(({ text }) => text);
  }
  return fields as Complete<ChoiceFields>;
};

const profileOf = (
  profile: UserProfile,
  isOwnRecord: boolean,
  appName: string,
): UserResponseAnswers => {
  const { gender, locationInfo } = profile;
  const own = isOwnRecord ? profile : undefined;
  const birthDate = dateOf(profile.birthDate)?.toISOString().slice(0, 10);
  const ageOption = profile.dependentOptions?.[0];
  const icebreaker = profile.icebreakerQuestions?.[0];
  const patientType = profile.patientTypes?.[0];
  const ownQuestion = isNotEmpty(profile.customIcebreakerQuestionText)
    ? profile.customIcebreakerQuestionText
    : undefined;

  return present<Complete<UserResponseAnswers>>({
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
    childStatus: ageOption && true,
    hasChildren: ageOption && true,
    questionText: ownQuestion ?? icebreaker?.text,
    question: ownQuestion,
    patientTypeCode: patientType?.code,
    patientTypeText: patientType?.text,
    customTriggerText: isNotEmpty(profile.customTriggerText)
      ? decodeFormText(profile.customTriggerText)
      : null,
    firstName: own?.firstName,
    lastName: own?.lastName,
    lastNameInitial: own?.lastName?.charAt(0),
    geoCode: own?.locationInfo?.geoCode,
    zipCode: own?.locationInfo?.zipCode,
    aboutMe: profile.aboutMe,
    severity: profile.severity,
    ...womensHealthOf(appName === AppName.VDR ? profile : {}),
  });
};

const settingsOf = ({ settings, matching }: UserAccount): UserResponseSettings =>
  present<Complete<UserResponseSettings>>({
    dailyMatch: settings?.enableDailyMatch,
    enableSubscriptionLetter: settings?.subscribedToNewsletter,
    matchPaused: matching?.dailyMatchPaused,
    openToCommunity: settings?.openToCommunity,
    pushEnabledForGroupsMarketing: settings?.pushEnabledForGroupsMarketing,
    pushEnabledForNewsAndTips: settings?.pushEnabledForNewsAndTips,
    showLocation: settings?.showLocation,
  });

type MatchState = Pick<UserProfile, 'matchRequestStatus' | 'online'>;

const matchStateOf = ({ matchRequestStatus, online }: MatchState): UserResponseMatchState =>
  present({
    matched: matchRequestStatus === MatchRequestUiStatus.MATCHED,
    matchRequestDenied: matchRequestStatus === MatchRequestUiStatus.REQUEST_DENIED,
    matchRequestReceived: matchRequestStatus === MatchRequestUiStatus.REQUEST_RECEIVED,
    matchRequestSent: matchRequestStatus === MatchRequestUiStatus.REQUEST_SENT,
    online,
  });

/** Writes the profile's answers into a flat record. */
export const setProfileDataInResponse = (
  profile: UserProfile,
  response: Partial<UserResponseObject>,
  isOwnRecord: boolean,
  appName: string,
): void => {
  Object.assign(response, profileOf(profile, isOwnRecord, appName));
};

/** Writes the account's settings into a flat record. */
export const setSettingsDataInResponse = (
  account: UserAccount,
  response: Partial<UserResponseObject>,
): void => {
  Object.assign(response, settingsOf(account));
};

/** Writes the match state and whether the member is online into a flat record. */
export const setUserState = (state: MatchState, response: Partial<UserResponseObject>): void => {
  Object.assign(response, matchStateOf(state));
};

/** A member as one flat record; the private fields only when it is the member's own. */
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

/** A member of a member list as one flat record. */
export const convertHydratedUserToResponseObject = (
  profile: HydratedUserProfile,
): UserResponseObject => {
  const { _id: id, locationInfo } = profile;
  const birthDate = dateOf(profile.birthDate);
  const ageOption = profile.dependentOptions[0];
  const icebreaker = profile.icebreakerQuestions[0];
  const allTextsOf = (list: readonly CodeText[]) => list.map(({ text }) => text);

  return present({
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
