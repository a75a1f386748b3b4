/*
 * Renders a search hit as a row and compares the whole text of the row, so a missing field, a
 * stray separator or an extra section fails the test. Each case changes some fields of one sample
 * hit, which first passes through toMemberResult, as the row takes the converted form. Every case
 * also checks that a press hands over the member.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { toMemberResult, type Match, type MemberSearchHit } from '@/services/search/hits';
import { createAppStore } from '@/store';
import { SearchProfileItem } from './SearchProfileItem';

const { auth } = createAppStore().store.getState().user;
const none = (value: string): Match => ({ value, matchLevel: 'none' });
const match = (value: string): Match => ({ value, matchLevel: 'full' });

const ann: MemberSearchHit = {
  objectID: 'ann',
  displayName: 'Ann',
  showLocation: true,
  age: 52,
  yearDiagnosed: 2024,
  // The service doesn't highlight numbers.
  _highlightResult: {
    location: match('\uE000Burl\uE001ington'),
    state: none('VT'),
    relationshipStatusText: match('\uE000Divorced\uE001'),
  },
  _snippetResult: {
    aboutMe: none('I run a store'),
    topicsTextListCsv: match('...\uE000Moving\uE001 again'),
    workStatusText: match('\uE000Working\uE001 full time'),
  },
};

/**
 * Texts of neighbouring elements are joined without spaces, hence "interested in...Moving".
 */
const topics = 'Topics I’m interested in...Moving again';
const personal = 'PersonalDivorcedWorking full time';

test.each<[string, Partial<MemberSearchHit>, string]>([
  ['all fields', {}, `Ann52 | Burlington, VTDiagnosed in 2024${topics}${personal}`],
  [
    'no location if the member hides it',
    { showLocation: false },
    `Ann52Diagnosed in 2024${topics}${personal}`,
  ],
  [
    'a location without a separator',
    {
      age: undefined,
      yearDiagnosed: undefined,
      _highlightResult: { state: none('VT') },
      _snippetResult: {},
    },
    'AnnVT',
  ],
  [
    'a single match in the personal section',
    { showLocation: false, _highlightResult: {}, age: undefined, yearDiagnosed: undefined },
    `Ann${topics}PersonalWorking full time`,
  ],
  [
    'no answers that the member would rather not share',
    { relationshipStatusCode: 'rather-not-say', workStatusCode: 'rather-not-say' },
    `Ann52 | Burlington, VTDiagnosed in 2024${topics}`,
  ],
])('shows %s', (_case, fields, text) => {
  // The spread is shallow: a case with its own _highlightResult replaces all highlighted fields,
  // not just the ones it names.
  const member = toMemberResult({ ...ann, ...fields }, auth);
  const openUserProfile = jest.fn();
  render(<SearchProfileItem user={member} openUserProfile={openUserProfile} />);
  expect(screen.getByRole('button')).toHaveTextContent(text);
  fireEvent.press(screen.getByRole('button'));
  expect(openUserProfile).toHaveBeenCalledWith(member);
});
