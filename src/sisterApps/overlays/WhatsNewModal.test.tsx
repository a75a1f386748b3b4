import { fireEvent, render, screen } from '@testing-library/react-native';
import { WhatsNewModal } from './WhatsNewModal';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('only who follows what’s new has seen it', () => {
  const calls: unknown[] = [];
  const note = (name: string) => async (value?: unknown) => void calls.push([name, value]);
  render(
    <WhatsNewModal
      isVisible
      hide={() => void calls.push('hide')}
      setWhatsNewPopupSeen={note('seen')}
      goToDeeplink={note('open')}
    />,
  );
  press('Close');
  expect(calls).toEqual(['hide']);
  press('Let’s go');
  expect(calls.slice(1)).toEqual(['hide', ['seen', 'podcasts'], ['open', 'discover']]);
});
