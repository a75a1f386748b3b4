/*
 * Checks which sign-up step follows a place and which place counts as final, for numbers, texts
 * and unusable values.
 */
import { nextOnboardingStep } from './nextOnboardingStep';
import { onboardingStep } from './onboardingStep';

test.each([
  [0, 'SignUpContainer', 1],
  [12, 'PasskeySmsOptionContainer', 13],
  ['14', 'PhoneVerificationCodeVerifyContainer', 15], // from a browser's address
])('after place %s comes %s', (place, screen, onboardingIndex) => {
  expect(nextOnboardingStep(place as number)).toEqual({ screen, onboardingIndex });
});

// Place 15 gets index 14 back, which is smaller, so nothing follows. undefined and 'x' become NaN
// and fail the range check.
test.each([15, undefined, 'x'])('nothing comes after place %s', (place) => {
  expect(nextOnboardingStep(place as number)).toBeUndefined();
});

test('the account is made with the last step of a sign-up, and nowhere else', () => {
  expect([1, 14, 15, undefined].map((place) => onboardingStep(place).isFinal)).toEqual([
    false,
    false,
    true,
    false,
  ]);
});
