/*
 * Checks how a page finds its way through a questionnaire from its route parameters.
 * getNextQuestion turns them into the next screen with new parameters, and getQuestionStep calls
 * it to decide isFinal, so an error in the first can show up in both tables. Expected indexes are
 * looked up by screen name with getStepIndex. Which questions are enabled is kept in QVConfig, a
 * state that the tests share.
 */
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { getStepIndex } from './testStepIndex';
import { getNextQuestion, getQuestionStep } from './questionnaire';

/**
 * With these two questions, index 1 leads to position 1 in the list, which becomes index 2. From
 * index 2 the list gives position 1 again, so the questionnaire ends.
 */
const screens = profileConfig.completeProfile.slice(0, 2);
const onboarding = (screen: Parameters<typeof getStepIndex<'onboarding'>>[1]) => ({
  onboardingIndex: getStepIndex('onboarding', screen),
});
const moreInfo = (screen: Parameters<typeof getStepIndex<'moreInfo'>>[1]) => ({
  moreInfoIndex: getStepIndex('moreInfo', screen),
});
/** Simulates a browser reload, which turns all parameters into strings. */
const reloaded = (params: object) =>
  Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value)]));

// After AltTherapy, QVConfig gives AltTherapy again, at a position below the current index, and
// getNextQuestion takes that as the end.
test.each<[string, ProfileStepParams, string | undefined, ProfileStepParams | undefined]>([
  [
    'the first question',
    { moreInfoIndex: 0 },
    'MoreInfoRelationship',
    moreInfo('MoreInfoRelationship'),
  ],
  [
    'the next question',
    moreInfo('MoreInfoRelationship'),
    'MoreInfoChildren',
    moreInfo('MoreInfoChildren'),
  ],
  [
    'the question after a disabled one',
    { ...onboarding('SignUpBirthdateContainer'), from: 'Next' },
    'SignUpLocationContainer',
    { ...onboarding('SignUpLocationContainer'), from: 'CTA Button' },
  ],
  [
    'the next question after a browser reload',
    reloaded(onboarding('PhoneVerificationCodeInputContainer')),
    'PhoneVerificationCodeVerifyContainer',
    { ...onboarding('PhoneVerificationCodeVerifyContainer'), from: 'CTA Button' },
  ],
  [
    'the next missing question',
    { completeProfileIndex: 1, screens },
    'SignUpDiagnosedDateContainer',
    { completeProfileIndex: 2, screens },
  ],
  ['nothing after the last question', moreInfo('AltTherapy'), undefined, undefined],
  ['nothing in the profile editor', { editProfile: true }, undefined, undefined],
  ['nothing for a page without an index', { onboardingIndex: undefined }, undefined, undefined],
  ['nothing for an invalid index', reloaded({ onboardingIndex: 'x' }), undefined, undefined],
])('nextQuestion returns %s', (_, params, screen, expectedParams) => {
  const next = getNextQuestion(params, 'CTA Button');
  // Optional chaining turns a missing step into undefined, which is what the rows without a screen
  // expect.
  expect(next?.screen).toBe(screen);
  expect(next?.params).toEqual(expectedParams);
});

test('isFinal is true for the last question that is enabled', () => {
  const beforeLast = moreInfo('PregnantNow');
  expect(getQuestionStep(beforeLast).isFinal).toBe(false);
  QVConfig.updateProfileScreensStatus(['AltTherapy'], false);
  expect(getQuestionStep(beforeLast).isFinal).toBe(true);
  // A row below relies on AltTherapy being the last enabled question.
  QVConfig.updateProfileScreensStatus(['AltTherapy'], true);
});

// editProfile is looked at before the indexes, so the gender question counts as edit and is not
// final, although its parameters also contain an onboarding index.
test.each<[ProfileStepParams, Partial<ReturnType<typeof getQuestionStep>>]>([
  [onboarding('SignUpPathology2Container'), { questionnaire: 'onboarding', isRequired: false }],
  [
    onboarding('SignUpGenderContainer'),
    { questionnaire: 'onboarding', isFinal: false, isRequired: true },
  ],
  // The account is created after this step.
  [
    onboarding('PhoneVerificationCodeVerifyContainer'),
    { questionnaire: 'onboarding', isFinal: true },
  ],
  [
    { completeProfileIndex: 1, screens },
    { questionnaire: 'completeProfile', isFinal: false },
  ],
  [
    { completeProfileIndex: 2, screens },
    { questionnaire: 'completeProfile', isFinal: true },
  ],
  [
    { editProfile: true, ...onboarding('SignUpGenderContainer') },
    { questionnaire: 'edit', isFinal: false },
  ],
  [reloaded(moreInfo('AltTherapy')), { questionnaire: 'moreInfo', isFinal: true }],
  [
    reloaded({ completeProfileIndex: 1, screens }),
    { questionnaire: 'completeProfile', isFinal: true },
  ],
])('questionStep(%j) is %j', (params, step) => {
  // toMatchObject compares just the fields that a row lists, and isBackHidden is in none of them.
  expect(getQuestionStep(params)).toMatchObject(step);
});
