/*
 * Makes components throw inside the boundary and follows them to recovery. The page test reads the
 * last call of the mocked tracker to see what a report keeps, then retries. The row test passes
 * `row`, so there is no button and recovery comes from new data.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { FailureBoundary } from './FailureBoundary';

test('what can’t be drawn says so, reports itself without what members wrote, and is tried again', () => {
  // React logs errors caught by a boundary to the console, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation();
  const notify = jest.spyOn(QVErrorTracker, 'notify').mockImplementation();
  // Lives outside `Post`, so that the test can mend the component between two renders.
  let text: string | undefined;
  function Post() {
    if (!text) throw new SyntaxError('"My results are back" is not valid JSON');
    return <Text>{text}</Text>;
  }
  render(
    <FailureBoundary place="GroupThreadContainer">
      <Post />
    </FailureBoundary>,
  );
  expect(screen.getByText('Bummer! This page isn’t loading.')).toBeOnTheScreen();
  const [report, context] = notify.mock.lastCall ?? [];
  expect(report).toMatchObject({ message: 'Not drawn: SyntaxError' });
  expect((report as Error).stack).toContain('Post');
  expect((report as Error).stack).not.toContain('results');
  expect(context).toMatchObject({ place: 'GroupThreadContainer' });

  text = 'Soup for two';
  fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('a row that can’t be drawn leaves a gap until there is something else in it', () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(QVErrorTracker, 'notify').mockImplementation();
  const Row = ({ text }: { text: unknown }) => <Text>{text as string}</Text>;
  const list = (text: unknown) => (
    <>
      <FailureBoundary place="list" row={text}>
        <Row text={text} />
      </FailureBoundary>
      <Text>Next</Text>
    </>
  );
  const { rerender } = render(list({ soup: true }));
  // Matches each text that isn't empty, in tree order, so a gap shows up as a missing entry.
  const texts = () => screen.getAllByText(/./).map(({ children }) => children[0]);
  expect(texts()).toEqual(['Next']);
  rerender(list('Soup'));
  expect(texts()).toEqual(['Soup', 'Next']);
});
