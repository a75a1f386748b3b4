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
  askOnly,
  choose,
  inSignUp,
  member,
  open,
  press,
  route,
  startQuestions,
  title,
} from './testRun';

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
  app = await startQuestions();
  askOnly('onboarding', [...Object.keys(questions), 'SignUpUsernameContainer']);
});
afterEach(() => app.stop());

test.each([
  ['Woman', ['Pathology', 'Location', 'Say cheese']],
  ['Man', ['Location', 'Say cheese']],
])('the questions for a %s', async (gender, last) => {
  open(questions, inSignUp('SignUpDiseaseTypeContainer'), ['SignUpUsernameContainer']);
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
    SignUpProfilePictureContainer: () => {},
  };

  const titles: unknown[] = [];
  for (let page = route()?.name ?? ''; page in answers; page = route()?.name ?? '') {
    titles.push(title());
    answers[page]?.();
    press('Next', 'header');
    const left = page;
    await waitFor(() => expect(route()?.name).not.toBe(left));
  }
  expect(titles).toEqual(['Clinical stage', 'Pathology', 'Gender', 'Birthday', ...last]);
  expect(route()).toMatchObject({
    name: 'SignUpUsernameContainer',
    params: inSignUp('SignUpUsernameContainer'),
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

test('the receptors need an answer each, unless the member isn’t sure', () => {
  open({ SignUpPathologyContainer }, { editProfile: true });
  const answer = (receptor: string, result: string) =>
    fireEvent.press(within(screen.getByLabelText(receptor)).getByRole('radio', { name: result }));
  const done = () => screen.getByRole('button', { name: 'Done' });

  answer('ER (estrogen receptor)', 'Positive (+)');
  answer('PR (progesterone receptor)', 'Negative (-)');
  expect(done()).toBeDisabled();
  answer('HER2', 'Negative (-)');
  expect(done()).toBeEnabled();

  choose('I’m not sure');
  expect(screen.getAllByRole('radio', { checked: true })).toHaveLength(1);
  expect(done()).toBeEnabled();
  answer('HER2', 'Positive (+)');
  expect(screen.getByRole('radio', { name: 'I’m not sure', checked: false })).toBeOnTheScreen();
  expect(done()).toBeDisabled();
});
