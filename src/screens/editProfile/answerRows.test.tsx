/*
 * Checks that each question with an `edit` route can be opened from the editor. The test renders
 * the three forms together, presses every button and compares the recorded navigation calls with
 * `questionRoutes`.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { profileConfig } from '@/config/profileConfig';
import { questionRoutes } from '@/config/questionRoutes';
import * as navigation from '@/services/navigation/goTo';
import { setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store/persistence';
import { BasicProfileForm } from './BasicProfileForm';
import { ConditionForm } from './ConditionForm';
import { OtherAnswers } from './OtherAnswers';

test('opens every question of the profile editor from a row', async () => {
  const { store, restored } = createAppStore();
  await restored;
  setAppStore(store);
  // These answers fill the rows for the diagnosis date and for who knows about the illness.
  store.dispatch({
    type: 'SET_USER_PROFILE',
    data: { yearDiagnosed: '2019', whoKnows: 'Friends', whoKnowsCode: 'vdr-friends' },
  });
  const fields: Record<string, boolean> = profileConfig.fields;
  // Changes the shared config object, so it must happen before rendering. Otherwise rows behind a
  // disabled flag would be missing.
  for (const name of Object.keys(fields)) fields[name] = true;

  // The empty mock records the screen names without navigating, so all rows stay mounted for the
  // next press.
  const goToSpy = jest.spyOn(navigation, 'goTo').mockImplementation();
  render(
    <Provider store={store}>
      <BasicProfileForm
        isTaken={false}
        birthDateError=""
        onPressBirthDate={jest.fn()}
        onPressSuggestion={jest.fn()}
      />
      <ConditionForm isMale={false} diseaseTypeError="" diseaseTypeRow={null} diagnosisRow={null} />
      <OtherAnswers isMale={false} />
    </Provider>,
  );
  for (const row of screen.getAllByRole('button')) fireEvent.press(row);
  const names = new Set(goToSpy.mock.calls.map(([name]) => name));
  const questions = Object.values(questionRoutes).flatMap((routes) =>
    'edit' in routes ? [routes.edit] : [],
  );
  // Comparing the missing names with an empty list makes a failure print them.
  expect(questions.filter((question) => !names.has(question))).toEqual([]);
});
