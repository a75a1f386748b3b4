/*
 * Presses both buttons of the modal and checks the callbacks through one shared list, which
 * captures their order as well as their arguments.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { WhatsNewModal } from './WhatsNewModal';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('marks the news as seen when they are opened, but not when the card is closed', () => {
  const calls: unknown[] = [];
  const record = (name: string) => async (value?: unknown) => void calls.push([name, value]);
  render(
    <WhatsNewModal
      isVisible
      hide={() => void calls.push('hide')}
      setWhatsNewPopupSeen={record('seen')}
      goToDeeplink={record('open')}
    />,
  );
  press('Close');
  expect(calls).toEqual(['hide']);
  press('Let’s go');
  // The modal is still there after closing because isVisible stays true; slice skips the call
  // recorded by that first press.
  expect(calls.slice(1)).toEqual(['hide', ['seen', 'podcasts'], ['open', 'discover']]);
});
