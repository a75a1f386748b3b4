import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedOptions } from '@/services/feeds/types';
import { setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { FlatFeed, type FlatFeedHandle, type FlatFeedProps } from './FlatFeed';
import { StreamApp } from './StreamApp';

jest.mock('@/services/feeds/realtime/followReactions', () => ({ followReactions: () => () => {} }));
jest.mock('@/services/feeds/feedClient', () => {
  const client = { getFayeClient: () => ({ bind() {}, unbind() {} }) };
  return { feedClient: () => client, isInSession: () => true };
});

// Nothing has a size in tests: a page of 400 by 900, its rows 100 high.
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

const posts = Array.from({ length: 25 }, (_, place): FeedActivity => ({
  id: `p${place}`,
  verb: 'post',
  time: '2026-01-01T00:00:00',
}));
const drawn: string[] = [];
const Row = ({ activity }: { activity: FeedActivity }) => {
  drawn.push(activity.id);
  return <Text>{activity.id}</Text>;
};
const list = createRef<FlatFeedHandle>();
const errorHandler = jest.fn();

function page(props: Partial<FlatFeedProps>) {
  return (
    <StreamApp token="token" errorHandler={errorHandler}>
      <FlatFeed ref={list} userId="tea" Activity={Row} {...props} />
    </StreamApp>
  );
}

async function show(props: Partial<FlatFeedProps>) {
  const view = render(page(props));
  await act(async () => {});
  await screen.findByText('p0');
  return (more: Partial<FlatFeedProps>) => view.rerender(page({ ...props, ...more }));
}

const allPosts: ReadPage = async () => ({ results: posts, next: '' });

test('a row is drawn again when its record changes, all are when the owner’s data does', async () => {
  const showAgain = await show({ doFeedRequest: allPosts, extraData: 1 });
  showAgain({}); // the list begins with a few rows
  const shown = [...new Set(drawn)];
  expect(shown.length).toBeGreaterThan(2);

  drawn.length = 0;
  act(() => list.current?.onPinActivity({ id: 'p2' }));
  expect(drawn).toEqual(['p2']);
  drawn.length = 0;
  showAgain({ navigation: undefined });
  expect(drawn).toEqual([]);
  showAgain({ extraData: 2 });
  expect([...new Set(drawn)].sort()).toEqual(shown.sort());

  act(() => list.current?.scrollToActivity('elsewhere'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(errorHandler).not.toHaveBeenCalled();
});

test('a list that was opened further down reads the newer posts near its top, one page at a time', async () => {
  const asked: FeedOptions[] = [];
  const doFeedRequest: ReadPage = async (_client, _group, _id, options) => {
    asked.push(options);
    return { results: options.id_gt ? [] : posts, next: '' };
  };
  const onScroll = jest.fn();
  const showAgain = await show({ doFeedRequest, onScroll, options: { id_lte: 'p0' } });
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByTestId('list'), {
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 400, height: 2500 },
        layoutMeasurement: { width: 400, height: 900 },
      },
    });
  const settings = { flatListProps: { testID: 'list' } };

  showAgain({ ...settings, noPagination: true });
  scrollTo(0);
  showAgain(settings);
  scrollTo(50);
  expect(asked).toEqual([{ id_lte: 'p0' }]);
  scrollTo(49);
  scrollTo(49);
  await act(async () => {});
  expect(asked.slice(1)).toEqual([{ id_gt: 'p0' }]);
  expect(onScroll).toHaveBeenLastCalledWith(expect.anything(), false, true);
});
