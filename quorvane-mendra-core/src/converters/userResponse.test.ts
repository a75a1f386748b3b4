/*
 * Checks how members received from the back end are flattened into the records that the apps keep.
 * The first group covers full member records, including which fields appear only in the member's
 * own record. The second covers entries of member lists, which have a different input shape and
 * different rules for missing values. Small builders supply minimal members, so each test states
 * just the data it depends on.
 */
import type { CodeText, CoreUser, HydratedUserProfile, UserProfile } from '../model';
import { convertHydratedUserToResponseObject, convertToUserResponseObject } from './userResponse';

/**
 * Id, code and text all differ, so an expectation shows which of the three a field was taken from.
 */
const option = (name: string): CodeText => ({ _id: `id-${name}`, code: `vdr-${name}`, text: name });

const memberWith = (profile: Partial<UserProfile>, account: CoreUser['userAccount'] = {}) => {
  const user: CoreUser = {
    _id: 'm1',
    userAccount: account,
    userProfile: { username: 'Ana', ...profile },
  };
  return user;
};

/**
 * Converts as the member's own record, so private profile fields are present too.
 */
const convertProfile = (profile: Partial<UserProfile>, appName = 'vdr') =>
  convertToUserResponseObject(memberWith(profile), true, appName);

/**
 * The option lists are required in this type, so they are empty here and not left out. Optional
 * values such as photos, birth date and location are missing.
 */
const listMember: HydratedUserProfile = {
  _id: 'm1',
  username: 'Ana',
  online: true,
  dependentOptions: [],
  diseaseTypes: [],
  icebreakerQuestions: [],
  relationshipStatuses: [],
  disclosureStatuses: [],
  employmentStatuses: [],
};

describe('convertToUserResponseObject', () => {
  const user = memberWith(
    {
      firstName: 'Ana',
      lastName: 'Lopez',
      locationInfo: { location: 'Austin', state: 'TX', zipCode: '78701', geoCode: 'g' },
      interests: [option('books'), option('music')],
    },
    {
      emailAddress: 'ana@example.org',
      blockStatus: { blockedByMe: ['m2'], blockedMe: ['m3'] },
      settings: { enableDailyMatch: true, showLocation: false },
    },
  );
  // The token belongs to the member itself, not to the account or the profile, so `memberWith`
  // can't set it.
  user.accessToken = 't1';

  it('includes private fields only in the own record', () => {
    expect(convertToUserResponseObject(user, true, 'vdr')).toMatchObject({
      emailAddress: 'ana@example.org',
      accessToken: 't1',
      blockedUserIds: ['m2'],
      blockedByUserIds: ['m3'],
      lastNameInitial: 'L',
      zipCode: '78701',
    });
    // `toEqual` compares the whole record, so a private field that leaks into another member's
    // record fails here. Names, zip code, geo code, email address, token and block lists are gone,
    // while location and state remain.
    expect(convertToUserResponseObject(user, false, 'vdr')).toEqual({
      id: 'm1',
      analyticsId: 'm1',
      oauthId: 'm1',
      userId: 'm1',
      displayName: 'Ana',
      profilePic: '',
      extraProfilePics: [],
      status: 'active',
      location: 'Austin',
      state: 'TX',
      personalityTypeCodeList: ['vdr-books', 'vdr-music'],
      personalityTypeTextList: ['books', 'music'],
      customTriggerText: null,
      dailyMatch: true,
      showLocation: false,
      matched: false,
      matchRequestDenied: false,
      matchRequestReceived: false,
      matchRequestSent: false,
    });
  });

  // `toEqual` treats an undefined property like a missing one, so this test looks at the values
  // themselves.
  it('omits fields that the back end did not send', () => {
    const own = convertToUserResponseObject(memberWith({}), true, 'vdr');
    expect(Object.values(own)).not.toContain(undefined);
    expect(own).not.toHaveProperty('streamToken');
    expect(own).not.toHaveProperty('reportedPostIds');
  });

  // The first photo must not be repeated among the extra ones.
  it('separates the first photo from the others', () => {
    const profilePhotos = ['a', 'b', 'c'].map((url) => ({ url }));
    expect(convertProfile({ profilePhotos })).toMatchObject({
      profilePic: 'a',
      extraProfilePics: ['b', 'c'],
    });
  });

  // In the second row, 23:30 at five hours behind UTC is 04:30 on the next day in UTC, so the
  // result is 10 March. An unreadable date gives neither a day nor a year.
  it.each([
    ['1975-03-09', '1975-03-09', 1975],
    ['1975-03-09T23:30:00-05:00', '1975-03-10', 1975],
    ['soon', undefined, undefined],
  ])('converts the birth date %s to its day in UTC', (birthDate, day, birthYear) => {
    const member = convertProfile({ birthDate });
    expect([member.birthDate, member.birthYear]).toEqual([day, birthYear]);
  });

  // A percent sign that starts no valid escape makes decoding fail, and the text then comes back
  // as it was. A blank text becomes null.
  it.each([
    ['Loud+noises%2C+bright+lights', 'Loud noises, bright lights'],
    ['100% stress', '100% stress'],
    ['  ', null],
  ])('decodes the trigger text "%s"', (customTriggerText, text) => {
    expect(convertProfile({ customTriggerText }).customTriggerText).toBe(text);
  });

  // `questionText` falls back to the chosen option, but `question` only ever holds the member's
  // own text and is otherwise left out.
  it("prefers the member's own icebreaker question unless it is blank", () => {
    const icebreakerQuestions = [option('colour')];
    const own = convertProfile({ icebreakerQuestions, customIcebreakerQuestionText: 'Tea?' });
    expect(own).toMatchObject({ question: 'Tea?', questionText: 'Tea?' });
    const blank = convertProfile({ icebreakerQuestions, customIcebreakerQuestionText: '  ' });
    expect(blank.questionText).toBe('colour');
    expect(blank).not.toHaveProperty('question');
  });

  // The answer false must survive, since only undefined values are removed.
  it("includes women's-health answers only in apps that ask for them", () => {
    const womensHealth = { menopausal: 'pre', pregnant: false, pathology: { er: 'positive' } };
    expect(convertProfile({ womensHealth })).toMatchObject({
      pathology2MenopauseStatus: 'pre',
      pregnancy: false,
      pathology1Er: 'positive',
    });
    expect(convertProfile({ womensHealth }, 'lum')).not.toHaveProperty('pregnancy');
  });

  it('adds badge fields only for roles with a badge', () => {
    const badge = { text: 'Guide', hexColor: '#fff', imageHeight: 1, imageWidth: 2 };
    // Converts as another member's record, so this also shows that permissions are not limited to
    // the own record.
    const permissionsOf = (role: CoreUser['userAccount']['role']) =>
      convertToUserResponseObject(memberWith({}, { role }), false, 'vdr').permissions;
    // The exact comparison proves that a role without a badge has no badge keys, not even
    // `showBadge: false`.
    expect(permissionsOf({ code: 'admin', permissions: { canPinPosts: true } })).toEqual({
      canPinPosts: true,
      role: { code: 'admin' },
      roleName: 'admin',
    });
    expect(permissionsOf({ code: 'guide', badge })?.role).toMatchObject({
      showBadge: true,
      title: 'Guide',
    });
    expect(permissionsOf(null)).toBeUndefined();
  });
});

describe('convertHydratedUserToResponseObject', () => {
  // Months count from zero, so the clock stands at noon on 8 March 2024, local time.
  beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 2, 8, 12) }));
  afterEach(() => jest.useRealTimers());

  // The member turns 49 on 9 March 2024, one day after the fixed clock, so the age is still 48. A
  // birthday shifted by one day through a time zone error would give 49.
  it('returns the age, and the birth date without leading zeros', () => {
    const birthDate = '1975-03-09T00:00:00.000Z';
    const member = convertHydratedUserToResponseObject({ ...listMember, birthDate });
    expect(member).toMatchObject({ age: 48, birthDate: '1975-3-9' });
  });

  // Null and absent mean different things to a merge: null overwrites a known value, while an
  // absent field leaves it alone.
  it('sets some missing values to null and omits the others', () => {
    const member = convertHydratedUserToResponseObject(listMember);
    expect(member).toMatchObject({
      age: null,
      birthDate: null,
      emailAddress: null,
      lastUpdated: null,
      setQuestionCode: null,
      diseaseTypeNames: [],
      online: true,
      openToCommunity: true,
    });
    for (const absent of ['profilePic', 'setQuestion', 'questionText', 'customTriggerText']) {
      expect(member).not.toHaveProperty(absent);
    }
  });

  // Exactly one flag is true, and the other three are explicitly false.
  it('converts the match request status to flags', () => {
    const member = convertHydratedUserToResponseObject({
      ...listMember,
      matchRequestStatus: 'REQUEST_SENT',
    });
    expect(member).toMatchObject({
      matched: false,
      matchRequestDenied: false,
      matchRequestReceived: false,
      matchRequestSent: true,
    });
  });
});
