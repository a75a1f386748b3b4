/*
 * Tests the three parts of the interface that surround a match request: the hint line, the
 * suggestions and the card for a received request. The suggestion tests change the shared
 * `strings` and `screens` objects, which a hook restores after each of them. The card tests have
 * to fire a layout event before they can find the buttons of a request with a message, because the
 * card is hidden until then.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { screens } from '@/config/screens';
import { strings } from '@/resources/strings';
import type { ChatMessage } from '@/store';
import { ChatMatchConnectionWhisper } from './ChatMatchConnectionWhisper';
import { ChatSuggestionsSlider } from './ChatSuggestionsSlider';
import { MatchRequestReceived } from './MatchRequestReceived';

/**
 * Returns an empty array if there are no buttons, and leaves out those that are hidden from screen
 * readers.
 */
const getButtons = () => screen.queryAllByRole('button');

/**
 * The expected lines are written out in full, so they also check the spaces between the name and
 * the parts from `strings`.
 */
const invite =
  'Invite Bea to connect by writing a message or choosing from the options below. You’re limited to one message until they respond';
const received = 'Bea wants to connect with you.\nTap on member image to view profile.';
const sent = 'Keep browsing Community members while you wait for Bea to respond.';

// The second and third rows set several flags at once to check their precedence: a received
// request wins over a sent one, and both win over a match.
test.each([
  [{}, invite, undefined],
  [{ matchRequestReceived: true, matchRequestSent: true, isMatch: true }, received, 'profile'],
  [{ matchRequestSent: true, isMatch: true }, sent, 'community'],
  [{ isMatch: true }, undefined, undefined],
  [{ username: '' }, undefined, undefined],
])('with %j, shows %j and opens %s', (state, text, target) => {
  // One mock serves both handlers, and its argument tells which of them was called. `state` is
  // spread last, so the row with an empty username replaces Bea.
  const onPress = jest.fn();
  render(
    <ChatMatchConnectionWhisper
      username="Bea"
      onPressUser={() => onPress('profile')}
      onPressKeepBrowsing={() => onPress('community')}
      {...state}
    />,
  );
  const line = screen.queryByText(/./);
  if (line) fireEvent.press(line);
  // If no text is expected, the pattern matches any text, so the check fails as soon as something
  // is rendered.
  expect(screen.queryByText(text ?? /./) === null).toBe(!text);
  expect(onPress.mock.calls).toEqual(target ? [[target]] : []);
});

describe('ChatSuggestionsSlider', () => {
  const emoji = 'https://x.test/wave.png';
  const { chatSuggestions } = strings.messages;
  afterEach(() => {
    // Cuts the shared array back to its first entry, which removes the emoji that a test has
    // added. Otherwise it would show up in the tests that follow.
    chatSuggestions.splice(1);
    screens.showBonusChatSuggestion = true;
  });

  test.each([
    ['Tea or coffee?', true, ['Tea or coffee?', strings.messages.bonusChatSuggestion]],
    ['', true, [strings.messages.bonusChatSuggestion]],
    ['', false, []],
  ])('with the member’s question %j and the bonus suggestion %j', (question, hasBonus, others) => {
    screens.showBonusChatSuggestion = hasBonus;
    const [onPressText, onPressImage] = [jest.fn(), jest.fn()];
    render(<ChatSuggestionsSlider user={{ question }} {...{ onPressText, onPressImage }} />);
    // The buttons are pressed in display order, so the recorded calls also check the order of the
    // suggestions.
    for (const button of getButtons()) fireEvent.press(button);
    expect(onPressText.mock.calls.flat()).toEqual([chatSuggestions[0], ...others]);
  });

  test('shows a suggestion with a URL as an image', () => {
    // Has to happen before rendering, because the component reads the array while it renders.
    chatSuggestions.push(emoji);
    const [onPressText, onPressImage] = [jest.fn(), jest.fn()];
    render(<ChatSuggestionsSlider user={{ question: '' }} {...{ onPressText, onPressImage }} />);
    fireEvent.press(screen.getByRole('button', { name: 'Picture' }));
    expect(onPressImage.mock.calls).toEqual([[{ uri: emoji, customType: 'messageEmoji' }]]);
    expect(onPressText).not.toHaveBeenCalled();
  });
});

describe('MatchRequestReceived', () => {
  // These mocks are shared by the tests below, which is why the report checks look only at the
  // last call.
  const actions = {
    onPressAccept: jest.fn(),
    onPressDecline: jest.fn(),
    onPressReport: jest.fn(),
    onPressAvatar: jest.fn(),
  };
  const message: ChatMessage = {
    messageId: 1,
    messageType: 'user',
    message: 'Hi!',
    createdAt: 1,
    channelUrl: 'c',
  };
  const photo: ChatMessage = {
    ...message,
    messageType: 'file',
    message: '',
    url: 'https://x.test/a',
  };
  // `props` come last, so a test can replace the user or any of the actions.
  const renderRequest = (props: Partial<Parameters<typeof MatchRequestReceived>[0]>) =>
    render(<MatchRequestReceived user={{ displayName: 'Bea' }} {...actions} {...props} />);
  const getReportButton = () => screen.queryByRole('button', { name: 'Report & Block Member' });

  // The text has to be looked up among hidden elements, as the card isn't visible yet. The event
  // travels up from the text to the closest parent with an `onLayout` handler. The height is
  // arbitrary, since that handler ignores it.
  const triggerLayout = (text: string | RegExp) =>
    fireEvent(screen.getByText(text, { includeHiddenElements: true }), 'layout', {
      nativeEvent: { layout: { height: 32 } },
    });

  test('has no buttons until it is visible', () => {
    renderRequest({ message });
    expect(getButtons()).toEqual([]);
    triggerLayout('“Hi!”');
    // The avatar with the name, accept, decline, and report.
    expect(getButtons()).toHaveLength(4);
  });

  test('can be answered without a message once all messages are loaded', () => {
    renderRequest({ message: null });
    // A missing message alone doesn't reveal the card, since it may still be loading.
    expect(getButtons()).toEqual([]);
    renderRequest({ message: null, hasLoadedAllMessages: true });
    fireEvent.press(screen.getByRole('button', { name: 'Accept' }));
    expect(actions.onPressAccept).toHaveBeenCalledTimes(1);
    fireEvent.press(getReportButton()!);
    expect(actions.onPressReport).toHaveBeenLastCalledWith('');
  });

  // A text is shown in quotes but reported without them, and an image is reported by its URL.
  test.each([
    [message, '“Hi!”', 'Hi!'],
    [photo, 'Bea is waving at you!', 'https://x.test/a'],
  ])('shows %j as %j and reports it as %j', (message, text, content) => {
    renderRequest({ message });
    triggerLayout(text);
    fireEvent.press(getReportButton()!);
    expect(actions.onPressReport).toHaveBeenLastCalledWith(content);
  });

  // Missing permissions allow reporting, but an empty object doesn't.
  test.each([
    [undefined, true],
    [{}, false],
    [{ canBeReported: false }, false],
    [{ canBeReported: true }, true],
  ])('a member with the permissions %j can be reported: %s', (permissions, canBeReported) => {
    // There is no message here, so `hasLoadedAllMessages` makes the card visible without a layout
    // event.
    renderRequest({ user: { displayName: 'Bea', permissions }, hasLoadedAllMessages: true });
    expect(Boolean(getReportButton())).toBe(canBeReported);
  });
});
