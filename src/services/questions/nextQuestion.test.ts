/*
 * Checks how route parameters decide the following question and what a page learns about its own
 * place. Both lookups take the run from the parameters and then consult the lists in QVConfig and
 * profileConfig. The tests share that configuration, so one that switches a question off has to
 * switch it on again.
 */
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { nextQuestion } from './nextQuestion';
import { questionStep } from './questionStep';

const screens = profileConfig.completeProfile.slice(0, 2);

// Parameters count places from 1, the lists from 0: after place 5 the list answers index 8, which
// becomes place 9.
test.each<[string, ProfileStepParams, string | undefined, ProfileStepParams | undefined]>([
  [
    'the first question of a run',
    { moreInfoIndex: 0 },
    'MoreInfoRelationship',
    { moreInfoIndex: 1 },
  ],
  ['the next one', { moreInfoIndex: 1 }, 'MoreInfoChildren', { moreInfoIndex: 2 }],
  [
    'past one that is switched off',
    { onboardingIndex: 5, from: 'Next' },
    'SignUpLocationContainer',
    { onboardingIndex: 9, from: 'CTA Button' },
  ],
  [
    'one of those that are missing',
    { completeProfileIndex: 1, screens },
    'SignUpDiagnosedDateContainer',
    { completeProfileIndex: 2, screens },
  ],
  ['none in the profile editor', { editProfile: true }, undefined, undefined],
])('%s', (_, params, screen, next) => {
  const found = nextQuestion(params, 'CTA Button');
  expect(found?.screen).toBe(screen);
  expect(found?.params).toEqual(next);
});

test('the last question that is switched on ends its run', () => {
  expect(questionStep({ moreInfoIndex: 4 }).isFinal).toBe(false);
  // Without AltTherapy the final index drops from 4 to 3, so place 4, at index 3, becomes the
  // last.
  QVConfig.updateProfileScreensStatus(['AltTherapy'], false);
  expect(questionStep({ moreInfoIndex: 4 }).isFinal).toBe(true);
  // A row below expects place 5 to be final, which fails while AltTherapy is off.
  QVConfig.updateProfileScreensStatus(['AltTherapy'], true);
});

// In the last row screens is a text and no array, so it counts as an empty list and place 1 is
// already past its end.
test.each([
  [{ onboardingIndex: 6 }, { mode: 'onboarding', place: 6, isRequired: false }],
  [{ onboardingIndex: 4 }, { mode: 'onboarding', place: 4, isRequired: true }],
  [
    { completeProfileIndex: 1, screens },
    { mode: 'completeProfile', isFinal: false },
  ],
  [
    { completeProfileIndex: 2, screens },
    { mode: 'completeProfile', isFinal: true },
  ],
  [
    { editProfile: true, onboardingIndex: 4 },
    { mode: 'edit', isFinal: false },
  ],
  // What a browser has left of the parameters after a reload.
  [{ moreInfoIndex: '5' }, { mode: 'moreInfo', place: 5, isFinal: true }],
  [
    { completeProfileIndex: '1', screens: '[object Object]' },
    { place: 1, isFinal: true },
  ],
])('%j is %j', (params, step) => {
  expect(questionStep(params as ProfileStepParams)).toMatchObject(step);
});
