/*
 * Renders `FlatFeed` inside `StreamApp` with a mocked client, fixed row sizes and prepared posts,
 * then checks which rows render again and which requests are sent. `Row` writes each render to
 * `renderedIds`, which the first test empties between steps. The second test fires scroll events
 * by hand and compares the options that its request function collected.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedOptions } from '@/services/feeds/types';
import { setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { FlatFeed, type FlatFeedHandle, type FlatFeedProps } from './FlatFeed';
import { StreamApp } from './StreamApp';

jest.mock('@/services/feeds/realtime/subscribeToReactions', () => ({
  subscribeToReactions: () => () => {},
}));
jest.mock('@/services/feeds/feedClient', () => {
  // One object for all calls: effects in `Feed` depend on the client and would run again if it
  // changed.
  const client = { getFayeClient: () => ({ bind() {}, unbind() {} }) };
  return { feedClient: () => client, isInSession: () => true };
});

// Tests have no layout: simulate a page of 400 × 900 points with rows of 100 points.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const page = { x: 0, y: 0, width: 400, height: 900 };
  return {
    ...jest.requireActual<object>('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: () => page,
    measureFirstChildLayout: () => page,
    measureItemLayout: () => ({ ...page, height: 100 }),
  };
});

setAppStore(createAppStore().store);

const posts = Array.from({ length: 25 }, (_, index): FeedActivity => ({
  id: `p${index}`,
  verb: 'post',
  time: '2026-01-01T00:00:00',
}));
const renderedIds: string[] = [];
const Row = ({ activity }: { activity: FeedActivity }) => {
  renderedIds.push(activity.id);
  return <Text>{activity.id}</Text>;
};
const list = createRef<FlatFeedHandle>();
const errorHandler = jest.fn();

/**
 * With a `userId`, `Feed` makes its own store instead of looking for a shared one, so rows don't
 * carry over between tests.
 */
function createList(props: Partial<FlatFeedProps>) {
  return (
    <StreamApp token="token" errorHandler={errorHandler}>
      <FlatFeed ref={list} userId="tea" Activity={Row} {...props} />
    </StreamApp>
  );
}

/**
 * The returned function merges changes into the initial props, not those of the previous call, so
 * leaving a prop out restores its first value.
 */
async function renderList(props: Partial<FlatFeedProps>) {
  const view = render(createList(props));
  await act(async () => {});
  await screen.findByText('p0');
  return (changes: Partial<FlatFeedProps>) => view.rerender(createList({ ...props, ...changes }));
}

const allPosts: ReadPage = async () => ({ results: posts, next: '' });

test('re-renders one row when its record changes, and all rows when `extraData` changes', async () => {
  const rerender = await renderList({ doFeedRequest: allPosts, extraData: 1 });
  rerender({}); // initially, the list renders only a few rows
  const visibleIds = [...new Set(renderedIds)];
  expect(visibleIds.length).toBeGreaterThan(2);

  renderedIds.length = 0;
  act(() => list.current?.onPinActivity({ id: 'p2' }));
  expect(renderedIds).toEqual(['p2']);
  renderedIds.length = 0;
  // The `render` function of each row is new here, but the memoized row compares only its record
  // and dependencies, which are equal.
  rerender({ navigation: undefined });
  expect(renderedIds).toEqual([]);
  rerender({ extraData: 2 });
  expect([...new Set(renderedIds)].sort()).toEqual(visibleIds.sort());

  act(() => list.current?.scrollToActivity('elsewhere'));
  // `scrollToActivity` searches in a timer, so an error would show only after this wait. An
  // unknown ID gives index -1 and ends there.
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(errorHandler).not.toHaveBeenCalled();
});

test('loads newer posts once, near the top of a list that was opened at an older post', async () => {
  const requests: FeedOptions[] = [];
  const doFeedRequest: ReadPage = async (_client, _group, _id, options) => {
    requests.push(options);
    return { results: options.id_gt ? [] : posts, next: '' };
  };
  const onScroll = jest.fn();
  const rerender = await renderList({ doFeedRequest, onScroll, options: { id_lte: 'p0' } });
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByTestId('list'), {
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 400, height: 2500 },
        layoutMeasurement: { width: 400, height: 900 },
      },
    });
  const settings = { flatListProps: { testID: 'list' } };

  rerender({ ...settings, noPagination: true });
  scrollTo(0);
  rerender(settings);
  // Only offsets below 50 load newer posts, so 50 sends nothing and 49 does.
  scrollTo(50);
  expect(requests).toEqual([{ id_lte: 'p0' }]);
  scrollTo(49);
  // Scrolls again before the first reply is handled, which must not send a second request.
  scrollTo(49);
  await act(async () => {});
  expect(requests.slice(1)).toEqual([{ id_gt: 'p0' }]);
  // The empty `next` means no older page. Newer rows still counted as possible, because both
  // scrolls came before the empty reply.
  expect(onScroll).toHaveBeenLastCalledWith(expect.anything(), false, true);
});
