/*
 * Renders the whole community screen with one member in each place: Ann as today's match, Bea as
 * an earlier match, Cleo online and Dora in the list of all members. Presses are recorded in a
 * shared array, so that a single comparison covers the callbacks, their arguments and their order.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { convertQuorvaneUserData, type MemberProfile } from '@/lib/memberRecords';
import { screenWidth } from '@/resources/device';
import { createAppStore, type UserState } from '@/store';
import { CommunityScreen } from './CommunityScreen';

/**
 * The sources are written out as literal strings, so a changed constant makes the test fail.
 */
const latest = 'COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST';
const recommended = 'COMPONENT_COMMUNITY_MATCH_CAROUSEL';
const online = 'COMPONENT_COMMUNITY_ONLINE_LIST';
const all = 'COMPONENT_COMMUNITY_ALL_MEMBERS_LIST';

/**
 * The name doubles as the user ID, which keeps the members distinct.
 */
const createMember = (userId: string, fields: Partial<MemberProfile> = {}): MemberProfile => ({
  ...convertQuorvaneUserData({ userId, displayName: userId }, {}),
  matchDaysRemaining: 3,
  ...fields,
});
const [ann, bea, cleo, dora] = ['Ann', 'Bea', 'Cleo', 'Dora'].map((name) => createMember(name)) as [
  MemberProfile,
  MemberProfile,
  MemberProfile,
  MemberProfile,
];

let user: UserState;
// Takes the user from a real store after its restore has finished, and fills in profile fields
// because the carousel checks the profile for completeness.
beforeAll(async () => {
  jest.spyOn(console, 'debug').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  const { store, restored } = createAppStore();
  await restored;
  user = {
    ...store.getState().user,
    birthDate: '1980-01-01',
    yearDiagnosed: '2020',
    diseaseTypeCode: 'ii',
    genderCode: 'f',
    location: 'Leeds',
  };
});

const Stack = createStackNavigator();

/**
 * `fields` overrides parts of the prepared user for one test. The returned array keeps filling up
 * as callbacks run.
 */
function renderScreen(fields: Partial<UserState> = {}) {
  const calls: unknown[][] = [];
  const record =
    (name: string) =>
    (...values: unknown[]) =>
      void calls.push([name, ...values]);
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Members">
          {() => (
            <CommunityScreen
              user={{ ...user, ...fields }}
              todaysMatchUser={ann}
              users={[bea]}
              osPushPermissions
              dailyMatchOff={false}
              onlineUsers={{ users: [cleo] }}
              communityUsers={{ users: [dora] }}
              showAllMembers
              openUserProfile={record('profile')}
              onPressHello={record('hello')}
              onMatchTogglePress={record('toggle')}
              onPressVerify={record('verify')}
              onPressEditProfile={record('edit')}
              carouselScrolledToRecommended={record('recommended')}
            />
          )}
        </Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  return calls;
}
/**
 * Several members have a button with the same name, so `index` picks one in the order of
 * rendering.
 */
const press = (name: string, index = 0) =>
  fireEvent.press(screen.getAllByRole('button', { name })[index]!);

test('opens profiles and chats from the carousel and both lists, and passes their source', () => {
  const calls = renderScreen();
  press('See full profile');
  // Index 0 is Ann's card, 1 is Bea's and 2 is Cleo in the online list.
  press('Say hello', 1);
  // The screen has more than one scroll view, and `pagingEnabled` identifies the carousel.
  const carousel = screen.UNSAFE_getAllByType(ScrollView).find(({ props }) => props.pagingEnabled)!;
  // 0.9 of a page rounds to page 1, so Bea's card becomes current before the scroll has ended.
  fireEvent.scroll(carousel, { nativeEvent: { contentOffset: { x: screenWidth * 0.9, y: 0 } } });
  expect(screen.getByText('3 days left')).toBeOnTheScreen();
  press('See full profile');
  press('Say hello', 2);
  fireEvent.press(screen.getByText('Dora'));
  // The boolean tells whether a profile was opened from a list: false for the carousel, true for
  // Dora. Ann's source differs from Bea's because she is the latest match.
  expect(calls).toEqual([
    ['profile', ann, false, latest],
    ['hello', bea, recommended],
    ['recommended', 1],
    ['profile', bea, false, recommended],
    ['hello', cleo, online],
    ['profile', dora, true, all],
  ]);
});

test('sends unverified members to verification, and to profiles instead of chats', () => {
  const calls = renderScreen({ permissions: { roleName: 'unverified_user' } });
  press('Verify your profile');
  // The button in the list has a different label for unverified members and opens Cleo's profile
  // instead of a chat.
  press('Verify your profile to say hello');
  expect(calls).toEqual([['verify'], ['profile', cleo, true, online]]);
  // The arrows are absent, since an unverified member can't page through the carousel.
  expect(screen.queryByRole('button', { name: 'Next' })).toBeNull();
});
