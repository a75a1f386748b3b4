import { fireEvent, render, screen } from '@testing-library/react-native';
import { screens } from '@/config/screens';
import { strings } from '@/resources/strings';
import type { ChatMessage } from '@/store';
import { ChatMatchConnectionWhisper } from './ChatMatchConnectionWhisper';
import { ChatSuggestionsSlider } from './ChatSuggestionsSlider';
import { MatchRequestReceived } from './MatchRequestReceived';

const buttons = () => screen.queryAllByRole('button');

const invite =
  'Invite Bea to connect by writing a message or choosing from the options below. You’re limited to one message until they respond';
const wants = 'Bea wants to connect with you.\nTap on member image to view profile.';
const waiting = 'Keep browsing Community members while you wait for Bea to respond.';

test.each([
  [{}, invite, undefined],
  [{ matchRequestReceived: true, matchRequestSent: true, isMatch: true }, wants, 'profile'],
  [{ matchRequestSent: true, isMatch: true }, waiting, 'community'],
  [{ isMatch: true }, undefined, undefined],
  [{ username: '' }, undefined, undefined],
])('with %j the line says %j and leads to %s', (state, text, goal) => {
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
  expect(screen.queryByText(text ?? /./) === null).toBe(!text);
  expect(onPress.mock.calls).toEqual(goal ? [[goal]] : []);
});

describe('suggestions', () => {
  const emoji = 'https://x.test/wave.png';
  const { chatSuggestions } = strings.messages;
  afterEach(() => {
    chatSuggestions.splice(1);
    screens.showBonusChatSuggestion = true;
  });

  test.each([
    ['Tea or coffee?', true, ['Tea or coffee?', strings.messages.bonusChatSuggestion]],
    ['', true, [strings.messages.bonusChatSuggestion]],
    ['', false, []],
  ])('with the own question %j and the bonus %j', (question, hasBonus, others) => {
    screens.showBonusChatSuggestion = hasBonus;
    const [onPressText, onPressImage] = [jest.fn(), jest.fn()];
    render(<ChatSuggestionsSlider user={{ question }} {...{ onPressText, onPressImage }} />);
    for (const button of buttons()) fireEvent.press(button);
    expect(onPressText.mock.calls.flat()).toEqual([chatSuggestions[0], ...others]);
  });

  test('an address among them is a picture', () => {
    chatSuggestions.push(emoji);
    const [onPressText, onPressImage] = [jest.fn(), jest.fn()];
    render(<ChatSuggestionsSlider user={{ question: '' }} {...{ onPressText, onPressImage }} />);
    fireEvent.press(screen.getByRole('button', { name: 'Picture' }));
    expect(onPressImage.mock.calls).toEqual([[{ uri: emoji, customType: 'messageEmoji' }]]);
    expect(onPressText).not.toHaveBeenCalled();
  });
});

describe('a received request', () => {
  const actions = {
    onPressAccept: jest.fn(),
    onPressDecline: jest.fn(),
    onPressReport: jest.fn(),
    onPressAvatar: jest.fn(),
  };
  const said: ChatMessage = {
    messageId: 1,
    messageType: 'user',
    message: 'Hi!',
    createdAt: 1,
    channelUrl: 'c',
  };
  const photo: ChatMessage = { ...said, messageType: 'file', message: '', url: 'https://x.test/a' };
  const show = (props: Partial<Parameters<typeof MatchRequestReceived>[0]>) =>
    render(<MatchRequestReceived user={{ displayName: 'Bea' }} {...actions} {...props} />);
  const report = () => screen.queryByRole('button', { name: 'Report & Block Member' });

  const layOut = (text: string | RegExp) =>
    fireEvent(screen.getByText(text, { includeHiddenElements: true }), 'layout', {
      nativeEvent: { layout: { height: 32 } },
    });

  test('nobody presses what can’t be seen yet', () => {
    show({ message: said });
    expect(buttons()).toEqual([]);
    layOut('“Hi!”');
    expect(buttons()).toHaveLength(4);
  });

  test('whose message never went out can be answered once that is known', () => {
    show({ message: null });
    expect(buttons()).toEqual([]);
    show({ message: null, hasNoMessage: true });
    fireEvent.press(screen.getByRole('button', { name: 'Accept' }));
    expect(actions.onPressAccept).toHaveBeenCalledTimes(1);
    fireEvent.press(report()!);
    expect(actions.onPressReport).toHaveBeenLastCalledWith('');
  });

  test.each([
    [said, '“Hi!”', 'Hi!'],
    [photo, 'Bea is waving at you!', 'https://x.test/a'],
  ])('%j is shown as %j and reported as %j', (message, text, content) => {
    show({ message });
    layOut(text);
    fireEvent.press(report()!);
    expect(actions.onPressReport).toHaveBeenLastCalledWith(content);
  });

  test.each([
    [undefined, true],
    [{}, false],
    [{ canBeReported: false }, false],
    [{ canBeReported: true }, true],
  ])('a requester with the permissions %j can be reported: %s', (permissions, canBe) => {
    show({ user: { displayName: 'Bea', permissions }, hasNoMessage: true });
    expect(Boolean(report())).toBe(canBe);
  });
});
