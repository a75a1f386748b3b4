/*
 * Checks the way through a run of questions: which step follows, and what a page learns about its
 * own step. Both start from the route parameters, and isFinal depends on the first, since a step
 * is final when nextQuestion finds nothing after it. Places are looked up by screen name through
 * placeOf, and reloaded imitates the texts that a reload leaves.
 */
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { placeOf } from './testPlaces';
import { nextQuestion, questionStep } from './questionRun';

const screens = profileConfig.completeProfile.slice(0, 2);
/**
 * The screen's type comes from placeOf bound to this run, so a name it doesn't accept there fails
 * to compile.
 */
const onboarding = (screen: Parameters<typeof placeOf<'onboarding'>>[1]) => ({
  onboardingIndex: placeOf('onboarding', screen),
});
const moreInfo = (screen: Parameters<typeof placeOf<'moreInfo'>>[1]) => ({
  moreInfoIndex: placeOf('moreInfo', screen),
});
/** What a browser has left of the parameters after a reload. */
const reloaded = (params: object) =>
  Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value)]));

// The last two rows end at different points: with undefined no run is found and the page counts as
// edit, while 'x' selects the sign-up and then becomes NaN, which fails the range check.
test.each<[string, ProfileStepParams, string | undefined, ProfileStepParams | undefined]>([
  [
    'the first question of a run',
    { moreInfoIndex: 0 },
    'MoreInfoRelationship',
    moreInfo('MoreInfoRelationship'),
  ],
  [
    'the next one',
    moreInfo('MoreInfoRelationship'),
    'MoreInfoChildren',
    moreInfo('MoreInfoChildren'),
  ],
  [
    'past one that is switched off',
    { ...onboarding('SignUpBirthdateContainer'), from: 'Next' },
    'SignUpLocationContainer',
    { ...onboarding('SignUpLocationContainer'), from: 'CTA Button' },
  ],
  [
    'after a reload',
    reloaded(onboarding('PhoneVerificationCodeInputContainer')),
    'PhoneVerificationCodeVerifyContainer',
    { ...onboarding('PhoneVerificationCodeVerifyContainer'), from: 'CTA Button' },
  ],
  [
    'one of those that are missing',
    { completeProfileIndex: 1, screens },
    'SignUpDiagnosedDateContainer',
    { completeProfileIndex: 2, screens },
  ],
  ['none after the last', moreInfo('AltTherapy'), undefined, undefined],
  ['none in the profile editor', { editProfile: true }, undefined, undefined],
  ['none at a page outside of all runs', { onboardingIndex: undefined }, undefined, undefined],
  ['none at a broken address', reloaded({ onboardingIndex: 'x' }), undefined, undefined],
])('%s', (_, params, screen, next) => {
  const found = nextQuestion(params, 'CTA Button');
  expect(found?.screen).toBe(screen);
  // Every row passes a button name, but just the sign-up rows expect it in the new parameters.
  expect(found?.params).toEqual(next);
});

test('the last question that is switched on ends its run', () => {
  const beforeLast = moreInfo('PregnantNow');
  expect(questionStep(beforeLast).isFinal).toBe(false);
  // From here QVConfig has nothing after PregnantNow and gives an index below the place, so
  // nextQuestion finds no step.
  QVConfig.updateProfileScreensStatus(['AltTherapy'], false);
  expect(questionStep(beforeLast).isFinal).toBe(true);
  QVConfig.updateProfileScreensStatus(['AltTherapy'], true);
});

// Place 1 of two screens is not final, but after a reload it is, because the list has become a
// text and counts as empty.
test.each<[ProfileStepParams, Partial<ReturnType<typeof questionStep>>]>([
  [onboarding('SignUpPathology2Container'), { run: 'onboarding', isRequired: false }],
  [onboarding('SignUpGenderContainer'), { run: 'onboarding', isFinal: false, isRequired: true }],
  // With it the account is made.
  [onboarding('PhoneVerificationCodeVerifyContainer'), { run: 'onboarding', isFinal: true }],
  [
    { completeProfileIndex: 1, screens },
    { run: 'completeProfile', isFinal: false },
  ],
  [
    { completeProfileIndex: 2, screens },
    { run: 'completeProfile', isFinal: true },
  ],
  [
    { editProfile: true, ...onboarding('SignUpGenderContainer') },
    { run: 'edit', isFinal: false },
  ],
  [reloaded(moreInfo('AltTherapy')), { run: 'moreInfo', isFinal: true }],
  [reloaded({ completeProfileIndex: 1, screens }), { run: 'completeProfile', isFinal: true }],
])('%j is %j', (params, step) => {
  expect(questionStep(params)).toMatchObject(step);
});
