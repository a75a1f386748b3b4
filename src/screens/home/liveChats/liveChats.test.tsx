import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { LiveDiscussion } from 'quorvane-mendra-core';
import { useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { LiveChatCalendar } from './LiveChatCalendar';
import { liveChatStart } from './liveChatStart';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/links/QVDeepLinks', () => ({
  QVDeepLinks: { handleDeepLink: jest.fn(async () => {}) },
}));

const { event } = QVAnalytics as unknown as Record<'event', jest.Mock>;

test.each([
  ['2024-03-04T17:00:00.000Z', 'UTC', 'Monday, March 4th', '5:00 PM'],
  ['2024-03-04T17:00:00', 'UTC', 'Monday, March 4th', '5:00 PM'],
  ['2024-03-05T05:00:00Z', 'UTC', 'Tuesday, March 5th', '5:00 AM'],
  ['2024-03-05T05:00:00Z', 'America/Los_Angeles', 'Monday, March 4th', '9:00 PM'],
  ['2024-07-02T05:00:00Z', 'America/Los_Angeles', 'Monday, July 1st', '10:00 PM'],
  ['2024-03-04T20:00:00Z', 'Australia/Hobart', 'Tuesday, March 5th', '7:00 AM'],
  ['2024-12-31T18:30:00Z', 'Asia/Kolkata', 'Wednesday, January 1st', '12:00 AM'],
])('a start at %s is in %s on %s at %s', (date, zone, day, time) => {
  expect(liveChatStart(date, zone)).toEqual({ day, time });
});

const chat = (fields: Partial<LiveDiscussion>): LiveDiscussion => ({
  title: 'Night owls',
  username: 'Lou',
  scheduledLiveDate: '2024-03-04T17:00:00Z',
  ...fields,
});
const none = { user: { settings: {} }, setUserSetting: jest.fn(), updateUserSetting: jest.fn() };
const show = (calendarData: LiveDiscussion[]) =>
  render(<LiveChatCalendar {...(none as never as Inputs)} calendarData={calendarData} />);
type Inputs = Parameters<typeof LiveChatCalendar>[0];

test('only a chat that is on and has a thread can be joined', () => {
  show([
    chat({ isLive: true, threadId: 'p1' }),
    chat({ isLive: true, title: 'No thread' }),
    chat({ isCancelled: true, title: 'Off' }),
  ]);
  expect(screen.getAllByText('Live now')).toHaveLength(1);
  expect(screen.getAllByText(/^\d+:00 [AP]M$/)).toHaveLength(1);
  expect(screen.getByText('Cancelled')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Join chat' }));
  expect(QVDeepLinks.handleDeepLink).toHaveBeenCalledWith('thread/p1');
});

test('an empty calendar draws nothing, and counts as seen', () => {
  event.mockClear();
  show([]);
  expect(screen.toJSON()).toBeNull();
  expect(event).toHaveBeenCalledTimes(1);
});

describe('the reminder', () => {
  const email = 'emailEnabledForGroupsMarketing';
  const push = 'pushEnabledForGroupsMarketing';
  const toasts = () => jest.mocked(QVAlerts.showToast).mock.calls.map(([text]) => text);
  let answers: [setting: string, answer: (saved: boolean) => void][];
  let settings: Record<typeof email | typeof push, boolean>;

  function Calendar({ start }: { start: typeof settings }) {
    const [known, setKnown] = useState(start);
    settings = known;
    const inputs = {
      user: { settings: known },
      setUserSetting: (key: string, value: boolean) =>
        setKnown((former) => ({ ...former, [key]: value })),
      updateUserSetting: (key: string) =>
        new Promise<boolean>((resolve) => answers.push([key, resolve])),
    };
    return <LiveChatCalendar {...(inputs as never as Inputs)} calendarData={[chat({})]} />;
  }
  const isOn = () => settings[push] && screen.getByRole('switch').props.value;
  const turn = (on: boolean) => fireEvent(screen.getByRole('switch'), 'valueChange', on);
  const answer = (saved: Partial<typeof settings> = {}) =>
    act(async () =>
      answers.splice(0).forEach(([key, tell]) => tell(saved[key as typeof push] ?? true)),
    );
  beforeEach(() => {
    answers = [];
    jest.spyOn(QVAlerts, 'showToast').mockReset();
  });

  test('turns at once, and is confirmed when it is saved', async () => {
    render(<Calendar start={{ [email]: false, [push]: false }} />);
    turn(true);
    expect([isOn(), toasts()]).toEqual([true, []]);
    await answer();
    expect(settings).toEqual({ [email]: true, [push]: true });
    expect(toasts()).toEqual(['We’ll notify you when the chat starts']);
  });

  test('what could not be saved is as it was', async () => {
    render(<Calendar start={{ [email]: true, [push]: false }} />);
    turn(true);
    await answer({ [email]: false, [push]: false });
    expect(settings).toEqual({ [email]: true, [push]: false });
    expect(toasts()).toEqual(['There was a problem updating your settings.']);
  });

  test('after second thoughts the last one counts', async () => {
    render(<Calendar start={{ [email]: false, [push]: false }} />);
    turn(true);
    turn(false);
    await answer();
    expect([isOn(), toasts()]).toEqual([false, []]);
    await answer();
    expect(settings).toEqual({ [email]: false, [push]: false });
    expect(toasts()).toEqual(['Reminder cancelled']);
  });
});
