/*
 * Tests the formatting of start times, then the rendered calendar with its slides, and finally the
 * reminder switch. Analytics and deep links are mocked, while the calendar, its slides and
 * `useReminder` run for real. The switch tests hold each save open until they finish it
 * themselves, which lets them look at the state in between.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { LiveDiscussion } from 'quorvane-mendra-core';
import { useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { LiveChatCalendar } from './LiveChatCalendar';
import { liveChatStart } from './liveChatStart';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
// The mock has to return a promise, because the join button's handler chains `catch` to the
// result.
jest.mock('@/services/links/QVDeepLinks', () => ({
  QVDeepLinks: { handleDeepLink: jest.fn(async () => {}) },
}));

const { event } = QVAnalytics as unknown as Record<'event', jest.Mock>;

// A date without a zone suffix is read as UTC too. Los Angeles is 8 hours behind in March but 7 in
// July, so 5:00 turns into 9 PM or 10 PM of the day before. Kolkata's 5:30 ahead takes 18:30 on
// New Year's Eve to exactly midnight.
test.each([
  ['2024-03-04T17:00:00.000Z', 'UTC', 'Monday, March 4th', '5:00 PM'],
  ['2024-03-04T17:00:00', 'UTC', 'Monday, March 4th', '5:00 PM'],
  ['2024-03-05T05:00:00Z', 'UTC', 'Tuesday, March 5th', '5:00 AM'],
  ['2024-03-05T05:00:00Z', 'America/Los_Angeles', 'Monday, March 4th', '9:00 PM'],
  ['2024-07-02T05:00:00Z', 'America/Los_Angeles', 'Monday, July 1st', '10:00 PM'],
  ['2024-03-04T20:00:00Z', 'Australia/Hobart', 'Tuesday, March 5th', '7:00 AM'],
  ['2024-12-31T18:30:00Z', 'Asia/Kolkata', 'Wednesday, January 1st', '12:00 AM'],
])('%s in the time zone %s is %s at %s', (date, zone, day, time) => {
  expect(liveChatStart(date, zone)).toEqual({ day, time });
});

const createChat = (fields: Partial<LiveDiscussion>): LiveDiscussion => ({
  title: 'Night owls',
  username: 'Lou',
  scheduledLiveDate: '2024-03-04T17:00:00Z',
  ...fields,
});
const mockInputs = {
  user: { settings: {} },
  setUserSetting: jest.fn(),
  updateUserSetting: jest.fn(),
};
const renderCalendar = (calendarData: LiveDiscussion[]) =>
  render(<LiveChatCalendar {...(mockInputs as never as Inputs)} calendarData={calendarData} />);
type Inputs = Parameters<typeof LiveChatCalendar>[0];

test('shows a join button only for live chats with a thread', () => {
  renderCalendar([
    createChat({ isLive: true, threadId: 'p1' }),
    createChat({ isLive: true, title: 'No thread' }),
    createChat({ isCancelled: true, title: 'Off' }),
  ]);
  expect(screen.getAllByText('Live now')).toHaveLength(1);
  // Of the three chats, only the cancelled one isn't live, so it alone shows a time. The pattern
  // leaves the hour open because slides use the phone's time zone.
  expect(screen.getAllByText(/^\d+:00 [AP]M$/)).toHaveLength(1);
  expect(screen.getByText('Cancelled')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Join chat' }));
  expect(QVDeepLinks.handleDeepLink).toHaveBeenCalledWith('thread/p1');
});

test('renders nothing without live chats, but tracks a view', () => {
  // Calendars rendered by earlier tests have tracked views as well, so the count must start from
  // zero.
  event.mockClear();
  renderCalendar([]);
  expect(screen.toJSON()).toBeNull();
  expect(event).toHaveBeenCalledTimes(1);
});

describe('the reminder switch', () => {
  const email = 'emailEnabledForGroupsMarketing';
  const push = 'pushEnabledForGroupsMarketing';
  const getToasts = () => jest.mocked(QVAlerts.showToast).mock.calls.map(([text]) => text);
  // Saves that wait for an answer. Calling the second element settles the save with true for
  // success or false for failure.
  let pendingSaves: [setting: string, finishSaving: (saved: boolean) => void][];
  let settings: Record<typeof email | typeof push, boolean>;

  // Plays the part of the store: it holds the settings in state, so that a change renders the
  // calendar again, and copies them to `settings` for the assertions.
  function Calendar({ initialSettings }: { initialSettings: typeof settings }) {
    const [currentSettings, setCurrentSettings] = useState(initialSettings);
    settings = currentSettings;
    const inputs = {
      user: { settings: currentSettings },
      setUserSetting: (key: string, value: boolean) =>
        setCurrentSettings((previous) => ({ ...previous, [key]: value })),
      updateUserSetting: (key: string) =>
        new Promise<boolean>((resolve) => pendingSaves.push([key, resolve])),
    };
    return <LiveChatCalendar {...(inputs as never as Inputs)} calendarData={[createChat({})]} />;
  }
  const isOn = () => settings[push] && screen.getByRole('switch').props.value;
  const toggle = (on: boolean) => fireEvent(screen.getByRole('switch'), 'valueChange', on);
  // Emptying the list before resolving matters: a save that starts in response is left for the
  // next call. Settings that aren't named in `saved` succeed.
  const finishSaving = (saved: Partial<typeof settings> = {}) =>
    act(async () =>
      pendingSaves
        .splice(0)
        .forEach(([key, resolve]) => resolve(saved[key as typeof push] ?? true)),
    );
  beforeEach(() => {
    pendingSaves = [];
    jest.spyOn(QVAlerts, 'showToast').mockReset();
  });

  test('changes immediately, and shows a confirmation when it is saved', async () => {
    render(<Calendar initialSettings={{ [email]: false, [push]: false }} />);
    toggle(true);
    expect([isOn(), getToasts()]).toEqual([true, []]);
    await finishSaving();
    expect(settings).toEqual({ [email]: true, [push]: true });
    expect(getToasts()).toEqual(['We’ll notify you when the chat starts']);
  });

  // The email setting was on before, so reverting must bring back true for it and not simply
  // switch both off.
  test('reverts to the previous settings if saving fails', async () => {
    render(<Calendar initialSettings={{ [email]: true, [push]: false }} />);
    toggle(true);
    await finishSaving({ [email]: false, [push]: false });
    expect(settings).toEqual({ [email]: true, [push]: false });
    expect(getToasts()).toEqual(['There was a problem updating your settings.']);
  });

  // The first round settles the saves for "on". By then the switch is already off, so no
  // confirmation appears. The second round settles the saves for "off", and only that value is
  // confirmed.
  test('saves the last value if it is changed while saving', async () => {
    render(<Calendar initialSettings={{ [email]: false, [push]: false }} />);
    toggle(true);
    toggle(false);
    await finishSaving();
    expect([isOn(), getToasts()]).toEqual([false, []]);
    await finishSaving();
    expect(settings).toEqual({ [email]: false, [push]: false });
    expect(getToasts()).toEqual(['Reminder cancelled']);
  });
});
