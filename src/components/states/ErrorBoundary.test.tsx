/*
 * Checks both uses of the boundary: around a page, where a failure shows a retry button and sends
 * a report, and around a list row, where it leaves nothing on screen until the row's data changes.
 * Components that throw on purpose drive both tests.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { ErrorBoundary } from './ErrorBoundary';

test('shows an error page with a retry button, and reports the error without members’ texts', () => {
  jest.spyOn(console, 'error').mockImplementation();
  const notify = jest.spyOn(QVErrorTracker, 'notify').mockImplementation();
  let text: string | undefined;
  function Post() {
    // The message quotes a text, as JSON errors can, and a stack usually begins with the message,
    // so the report must clear both.
    if (!text) throw new SyntaxError('"My results are back" is not valid JSON');
    return <Text>{text}</Text>;
  }
  render(
    <ErrorBoundary place="GroupThreadContainer">
      <Post />
    </ErrorBoundary>,
  );
  expect(screen.getByText('Bummer! This page isn’t loading.')).toBeOnTheScreen();
  const [reportedError, context] = notify.mock.lastCall ?? [];
  expect(reportedError).toMatchObject({ message: 'Not drawn: SyntaxError' });
  expect((reportedError as Error).stack).toContain('Post');
  expect((reportedError as Error).stack).not.toContain('results');
  expect(context).toMatchObject({ place: 'GroupThreadContainer' });

  // Set before the tap, because retrying renders `Post` again, which would throw without a text.
  text = 'Soup for two';
  fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('a row that throws renders nothing until its data changes', () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(QVErrorTracker, 'notify').mockImplementation();
  const Row = ({ text }: { text: unknown }) => <Text>{text as string}</Text>;
  const renderList = (text: unknown) => (
    <>
      <ErrorBoundary place="list" row={text}>
        <Row text={text} />
      </ErrorBoundary>
      <Text>Next</Text>
    </>
  );
  // React can't render a plain object as a child, so this row throws.
  const { rerender } = render(renderList({ soup: true }));
  const getVisibleTexts = () => screen.getAllByText(/./).map(({ children }) => children[0]);
  expect(getVisibleTexts()).toEqual(['Next']);
  // A new `row` value clears the failure without a tap.
  rerender(renderList('Soup'));
  expect(getVisibleTexts()).toEqual(['Soup', 'Next']);
});
