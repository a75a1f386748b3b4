/*
 * Renders the conversation row and the matching header, and checks the texts, switches and buttons
 * that a member would find. The clock is stopped at a fixed noon for each test, because the
 * expected dates and remaining days depend on the current time. Both groups lay a few fields over
 * a complete default, so a case names just what differs. The header's base user comes from a
 * restored store, while the row only needs an id.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { member, setAppStore } from '@/services/session/appStore';
import { createAppStore, type GroupChannel, type UserFields, type UserState } from '@/store';
import { MatchingHeader } from './MatchingHeader';
import { MessagesListRow } from './MessagesListRow';

/**
 * Months count from zero, so 5 is June, as in the expected "06/09/2026".
 */
const noon = new Date(2026, 5, 17, 12); // a Wednesday
/**
 * Uses local time like `noon`, so "9:05 AM" is right in whatever time zone the tests run.
 */
const getTime = (...time: [day: number, hour: number, minute: number]) =>
  new Date(2026, 5, ...time).getTime();

let user: UserState;
// Runs before the fake timers are installed, so restoring the store uses real ones. The store must
// be set before `member()` reads from it.
beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { store, restored } = createAppStore();
  await restored;
  setAppStore(store);
  user = member();
});
beforeEach(() => void jest.useFakeTimers({ now: noon }));
afterEach(() => void jest.useRealTimers());

describe('MessagesListRow', () => {
  const ann = { userId: 'ann', nickname: 'Ann', isActive: true, connectionStatus: 'online' };
  const message = { messageId: 1, messageType: 'user', message: 'Hello', channelUrl: 'a' } as const;
  const channel: GroupChannel = {
    url: 'a',
    members: [{ userId: 'me' }, ann],
    lastMessage: { ...message, createdAt: getTime(17, 9, 5) },
  };
  const props = { user: { oauthId: 'me' }, onPressRow: jest.fn(), onDelete: jest.fn() };
  // The overlay is shallow: a case with its own `lastMessage` or `members` replaces the whole
  // value, which is why the cases spread `message` or `ann` again.
  const renderRow = (fields: Partial<GroupChannel>) =>
    render(<MessagesListRow channel={{ ...channel, ...fields }} {...props} />);
  // The Delete button has the same role, so the row is picked as the first button.
  const getRow = () => screen.getAllByRole('button')[0]!;
  // The pattern needs at least one character, so an empty time or preview is left out of the list.
  const getTexts = () =>
    within(getRow())
      .queryAllByText(/./)
      .map(({ props: { children } }) => String(children));

  test.each<[string, Partial<GroupChannel>, string[]]>([
    ['a message', {}, ['Ann', '9:05 AM', 'Hello']],
    ['a match request', { isMatchRequest: true }, ['Ann', '+ New', '9:05 AM', 'Hello']],
    [
      'a photo',
      { lastMessage: { ...message, messageType: 'file', createdAt: getTime(16, 23, 50) } },
      ['Ann', 'Yesterday', 'Attachment: 1 Image'],
    ],
    [
      'a message from Monday',
      { lastMessage: { ...message, createdAt: getTime(15, 1, 0) } },
      ['Ann', 'Monday', 'Hello'],
    ],
    [
      'an older message whose text is not loaded',
      { lastMessage: { ...message, message: undefined, createdAt: getTime(9, 1, 0) } },
      ['Ann', '06/09/2026'],
    ],
    ['no message', { lastMessage: null }, ['Ann']],
    [
      'a match request of a member who has left',
      { isMatchRequest: true, members: [{ userId: 'me' }], userIsDeleted: true },
      ['Deleted Account', '9:05 AM', 'Hello'],
    ],
    [
      'a deactivated account',
      { matchRequestSent: true, members: [{ ...ann, isActive: false }] },
      ['Deleted Account', '9:05 AM', 'Hello'],
    ],
  ])('shows %s', (_, fields, expected) => {
    renderRow(fields);
    expect(getTexts()).toEqual(expected);
    // Ann is online in the default, so the dot must appear exactly when her name does. The
    // deactivated account still has the status "online" and must not show it.
    expect(screen.queryByLabelText('Online now') !== null).toBe(expected[0] === 'Ann');
    // This matters for the deactivated account: its `matchRequestSent` is set, but the clock must
    // stay hidden.
    expect(screen.queryByLabelText('Invitation sent')).toBeNull();
  });

  const getDeleteButton = () => screen.getByRole('button', { name: 'Delete' });
  // Each way must lead to the same confirmation and animation, so the cases differ only in how
  // they ask.
  test.each([
    ['the Delete button', () => fireEvent.press(getDeleteButton())],
    ['the Delete button with VoiceOver', () => fireEvent(getDeleteButton(), 'accessibilityTap')],
    [
      'the action for screen readers',
      () => {
        expect(getRow()).toHaveProp('accessibilityActions', [{ name: 'delete', label: 'Delete' }]);
        fireEvent(getRow(), 'accessibilityAction', { nativeEvent: { actionName: 'delete' } });
      },
    ],
  ])('%s deletes after the member has confirmed and the animation has ended', (_, askToDelete) => {
    // The mocks are shared by the cases, so calls of the previous case would otherwise be counted
    // here.
    props.onDelete.mockClear();
    const showAlert = jest.spyOn(QVAlerts, 'showDestructiveAlertWithCancel').mockReturnValue(true);
    showAlert.mockClear();
    renderRow({ matchRequestSent: true });
    expect(screen.getByLabelText('Invitation sent')).toBeOnTheScreen();
    askToDelete();
    // However much time passes, nothing may be deleted while the question is unanswered.
    act(() => jest.advanceTimersByTime(1000));
    expect(props.onDelete).not.toHaveBeenCalled();
    // The alert is mocked, so the test answers it by calling the fourth argument, the callback for
    // the confirmation.
    act(() => showAlert.mock.lastCall?.[3]?.());
    // Pins the delay after the confirmation: no deletion after 600 ms, but one by 700 ms.
    act(() => jest.advanceTimersByTime(600));
    expect(props.onDelete).not.toHaveBeenCalled();
    act(() => jest.advanceTimersByTime(100));
    // The nested arrays also check the counts: exactly one call with one argument.
    expect(props.onDelete.mock.calls).toMatchObject([[{ url: 'a' }]]);
  });
});

describe('MatchingHeader', () => {
  const complete: UserFields = {
    birthDate: '1980-01-01',
    yearDiagnosed: '2020',
    diseaseTypeCode: 'ii',
    genderCode: 'f',
    location: 'Leeds',
    permissions: {},
    settings: { dailyMatch: true, osPushPermissions: true } as UserState['settings'],
    matchPaused: false,
    matchHistory: [],
  };
  // `settings` is replaced as a whole, so `dailyMatch` is repeated. It stays true to show that the
  // missing permission alone turns the switch off.
  const settingsWithoutPushes = {
    dailyMatch: true,
    osPushPermissions: false,
  } as UserState['settings'];
  const createMatch = (daysAgo: number) => ({
    displayName: `Match ${daysAgo}`,
    photos: [],
    matchDate: noon.getTime() - daysAgo * 86_400_000,
  });
  // The ages lie around the limits of rounding. The expected texts equal 10 minus the rounded age:
  // 0 gives 10 days, 4.5 gives 5 and 9.4 gives 1, while 9.5 gives 0 and that match isn't shown.
  const matches = [0, 4.5, 9.4, 9.5].map(createMatch) as unknown as UserState['matchHistory'];
  const createHandlers = () => ({
    onPressLearnMore: jest.fn(),
    onMatchTogglePress: jest.fn(),
    onPressVerify: jest.fn(),
    onPressCompleteProfile: jest.fn(),
    onPressMatch: jest.fn(),
  });
  // Later spreads win, even with null, undefined or an empty string, so a case can remove an
  // answer from the complete profile.
  const renderHeader = (fields: UserFields, hasConversations = true) => {
    const handlers = createHandlers();
    render(
      <MatchingHeader
        user={{ ...user, ...complete, ...fields }}
        hasConversations={hasConversations}
        {...handlers}
      />,
    );
    return handlers;
  };
  const turnOn = 'Turn on to view matches we’ve found for you.';
  const enablePushes = 'Enable notifications to turn on Daily Match';
  const stayTuned = 'Stay tuned! New matches coming soon.';
  const prompt = 'Complete your profile to help us connect you with members like you!';
  const unverifiedText =
    'An unverified user may respond to another user, but they may not initiate a conversation. ';
  const unverified = { permissions: { roleName: 'unverified_user' } };

  // Without a gender the prompt replaces even existing matches, whereas a missing year of
  // diagnosis changes nothing. An unverified member gets no switch, and no prompt either if the
  // gender is missing.
  test.each<[UserFields, object[], string[]]>([
    [{}, [{ value: true, disabled: false }], [stayTuned]],
    [{ matchPaused: true }, [{ value: false, disabled: false }], [turnOn]],
    [{ settings: settingsWithoutPushes }, [{ value: false, disabled: true }], [enablePushes]],
    [
      { settings: settingsWithoutPushes, matchHistory: matches.slice(2) },
      [{ value: false, disabled: true }],
      [enablePushes, 'Match 9.4', '1 days'],
    ],
    [{ genderCode: '', matchHistory: matches }, [{ value: false, disabled: true }], [prompt]],
    [{ yearDiagnosed: null }, [{ value: true, disabled: false }], [stayTuned]],
    [
      { matchHistory: matches },
      [{ value: true, disabled: false }],
      ['Match 0', '10 days', 'Match 4.5', '5 days', 'Match 9.4', '1 days'],
    ],
    [{ matchHistory: matches.slice(3) }, [{ value: true, disabled: false }], [stayTuned]],
    [unverified, [], [unverifiedText, stayTuned]],
    [{ ...unverified, genderCode: '' }, [], [unverifiedText]],
  ])('shows the switch and texts for a member with %j', (fields, toggle, lines) => {
    renderHeader(fields);
    const switches = screen.queryAllByRole('switch').map(({ props }) => props);
    // Arrays must have the same length, so an empty one means that there is no switch.
    expect(switches).toMatchObject(toggle);
    // Limits the comparison to these texts, so other labels in the header don't affect it.
    const knownTexts = /^(Turn on|Enable|Stay|Complete your|An unverified|Match \d|\d+ days)/;
    const visibleTexts = screen
      .queryAllByText(knownTexts)
      .map(({ props }) => String(props.children));
    expect(visibleTexts).toEqual(lines);
  });

  test('passes the open questions to onPressCompleteProfile', () => {
    const { onPressCompleteProfile } = renderHeader({
      yearDiagnosed: undefined,
      personalityType: {},
    });
    fireEvent.press(screen.getByRole('button', { name: 'Complete profile' }));
    // Checks the order too, and that questions already answered aren't passed.
    expect(onPressCompleteProfile.mock.calls).toMatchObject([
      [[{ fieldKey: 'diagnosedDate' }, { fieldKey: 'personalityType' }]],
    ]);
  });
});
