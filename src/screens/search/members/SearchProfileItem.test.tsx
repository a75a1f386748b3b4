import { fireEvent, render, screen } from '@testing-library/react-native';
import { memberOf, type Match, type MemberSearchHit } from '@/services/search/hits';
import { createAppStore } from '@/store';
import { SearchProfileItem } from './SearchProfileItem';

const { auth } = createAppStore().store.getState().user;
const none = (value: string): Match => ({ value, matchLevel: 'none' });
const match = (value: string): Match => ({ value, matchLevel: 'full' });

const ann: MemberSearchHit = {
  objectID: 'ann',
  displayName: 'Ann',
  showLocation: true,
  yearDiagnosed: 2024,
  _highlightResult: {
    age: none('52'),
    location: match('\uE000Burl\uE001ington'),
    state: none('VT'),
    yearDiagnosed: none('2024'),
    relationshipStatusText: match('\uE000Divorced\uE001'),
  },
  _snippetResult: {
    aboutMe: none('I run a store'),
    topicsTextListCsv: match('...\uE000Moving\uE001 again'),
    workStatusText: match('\uE000Working\uE001 full time'),
  },
};

const topics = 'Topics I’m interested in...Moving again';
const personal = 'PersonalDivorcedWorking full time';

test.each<[string, Partial<MemberSearchHit>, string]>([
  ['all that is known', {}, `Ann52 | Burlington, VTDiagnosed in 2024${topics}${personal}`],
  ['a place that is hidden', { showLocation: false }, `Ann52Diagnosed in 2024${topics}${personal}`],
  [
    'a place alone',
    { yearDiagnosed: undefined, _highlightResult: { state: none('VT') }, _snippetResult: {} },
    'AnnVT',
  ],
  [
    'one answer among the personal ones',
    { showLocation: false, _highlightResult: {}, yearDiagnosed: undefined },
    `Ann${topics}PersonalWorking full time`,
  ],
  [
    'nothing of what a member would rather not say',
    { relationshipStatusCode: 'rather-not-say', workStatusCode: 'rather-not-say' },
    `Ann52 | Burlington, VTDiagnosed in 2024${topics}`,
  ],
])('the row reads %s', (_case, fields, text) => {
  const member = memberOf({ ...ann, ...fields }, auth);
  const openUserProfile = jest.fn();
  render(<SearchProfileItem user={member} openUserProfile={openUserProfile} />);
  expect(screen.getByRole('button')).toHaveTextContent(text);
  fireEvent.press(screen.getByRole('button'));
  expect(openUserProfile).toHaveBeenCalledWith(member);
});
