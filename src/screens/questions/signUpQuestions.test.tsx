/*
 * Runs sign-up questions and the receptor page in a test navigator, with a store filled from the
 * test back end. The first test goes from page to page by reading the current route, answering the
 * question found there and pressing Next, then checks the titles passed and the stored member. The
 * second stays on one page in profile editing and watches whether Done can be pressed. Both need
 * the app started beforehand, because the pages are rendered with its store.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import type { TestApp } from '@/store/testApp';
import { SignUpDiseaseTypeContainer } from './condition/SignUpDiseaseTypeContainer';
import { SignUpPathology2Container } from './condition/SignUpPathology2Container';
import { SignUpPathologyContainer } from './condition/SignUpPathologyContainer';
import { SignUpLocationContainer } from './location/SignUpLocationContainer';
import { SignUpBirthdateContainer } from './person/SignUpBirthdateContainer';
import { SignUpGenderContainer } from './person/SignUpGenderContainer';
import { SignUpProfilePictureContainer } from './picture/SignUpProfilePictureContainer';
import {
  limitSteps,
  choose,
  getSignUpParams,
  member,
  openQuestions,
  press,
  getRoute,
  startQuestionTest,
  getTitle,
} from './testUtils';

const questions = {
  SignUpDiseaseTypeContainer,
  SignUpPathologyContainer,
  SignUpGenderContainer,
  SignUpBirthdateContainer,
  SignUpPathology2Container,
  SignUpLocationContainer,
  SignUpProfilePictureContainer,
};

let app: TestApp;
beforeEach(async () => {
  app = await startQuestionTest();
  // Keeps the username step as well, so that the walk still has a step to go to after the last
  // question.
  limitSteps('onboarding', [...Object.keys(questions), 'SignUpUsernameContainer']);
});
afterEach(() => app.stop());

// Lists, per gender, the titles that follow the four shared ones. A woman gets a second page
// titled Pathology, while a man goes from Birthday straight to Location.
test.each([
  ['Woman', ['Pathology', 'Location', 'Say cheese']],
  ['Man', ['Location', 'Say cheese']],
])('asks the right questions during sign-up: %s', async (gender, lastTitles) => {
  openQuestions(questions, getSignUpParams('SignUpDiseaseTypeContainer'), [
    'SignUpUsernameContainer',
  ]);
  // Keyed by route name, so the order of entries doesn't matter and a page that isn't reached is
  // simply not answered, such as SignUpPathology2Container for a man.
  const answers: Record<string, () => void> = {
    SignUpDiseaseTypeContainer: () => choose('Stage II'),
    SignUpPathologyContainer: () => choose('I’m not sure'),
    SignUpGenderContainer: () => choose(gender),
    SignUpBirthdateContainer: () => {
      fireEvent.press(screen.getByTestId('sign-up.birthdate-automation-btn'));
    },
    SignUpPathology2Container: () => choose('Post-menopausal'),
    SignUpLocationContainer: () => {
      fireEvent.press(screen.getByRole('button', { name: 'Enter your country' }));
      fireEvent.changeText(screen.getByLabelText('Enter your zip code'), '98101');
    },
    // The picture is left unanswered, but needs an entry because the loop stops at a page without
    // one.
    SignUpProfilePictureContainer: () => {},
  };

  const titles: unknown[] = [];
  for (let page = getRoute()?.name ?? ''; page in answers; page = getRoute()?.name ?? '') {
    titles.push(getTitle());
    answers[page]?.();
    press('Next', 'header');
    const previousPage = page;
    // Navigation may finish later than the press. Without this wait, the loop could read the same
    // page again and record its title twice.
    await waitFor(() => expect(getRoute()?.name).not.toBe(previousPage));
  }
  expect(titles).toEqual(['Clinical stage', 'Pathology', 'Gender', 'Birthday', ...lastTitles]);
  expect(getRoute()).toMatchObject({
    name: 'SignUpUsernameContainer',
    params: getSignUpParams('SignUpUsernameContainer'),
  });
  expect(member()).toMatchObject({
    diseaseType: 'Stage II',
    pathology1Answered: false,
    genderText: gender,
    birthDate: '1980-06-30',
    zipCode: '98101',
    photos: [expect.stringContaining('/Avatars/')],
  });
});

test('requires an answer for each receptor, unless the member isn’t sure', () => {
  openQuestions({ SignUpPathologyContainer }, { editProfile: true });
  // The receptors share result names, so the search is limited to the group with the receptor's
  // label.
  const selectResult = (receptor: string, result: string) =>
    fireEvent.press(within(screen.getByLabelText(receptor)).getByRole('radio', { name: result }));
  const getDoneButton = () => screen.getByRole('button', { name: 'Done' });

  selectResult('ER (estrogen receptor)', 'Positive (+)');
  selectResult('PR (progesterone receptor)', 'Negative (-)');
  expect(getDoneButton()).toBeDisabled();
  selectResult('HER2', 'Negative (-)');
  expect(getDoneButton()).toBeEnabled();

  choose('I’m not sure');
  expect(screen.getAllByRole('radio', { checked: true })).toHaveLength(1);
  expect(getDoneButton()).toBeEnabled();
  selectResult('HER2', 'Positive (+)');
  expect(screen.getByRole('radio', { name: 'I’m not sure', checked: false })).toBeOnTheScreen();
  // HER2 is now the only receptor with a result, one of three, so Done is disabled again.
  expect(getDoneButton()).toBeDisabled();
});
