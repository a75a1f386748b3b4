/*
 * Connects the tab bar with the lists: a press in the header sets `tab`, which picks the list
 * component to render below it.
 */
import { useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { BookmarksArticles } from './BookmarksArticles';
import { BookmarksComments } from './BookmarksComments';
import { BookmarksHeader, type BookmarksTab } from './BookmarksHeader';
import { BookmarksPosts } from './BookmarksPosts';

/**
 * The tabs have different component types, so React unmounts the old list and mounts a new one,
 * which loses its rows and scroll position. Pressing the selected tab again changes nothing.
 */
const lists = { posts: BookmarksPosts, comments: BookmarksComments, articles: BookmarksArticles };

/** The member's bookmarks. Each tab reloads when it is selected. */
export function BookmarksContainer({ navigation, route }: ScreenProps<'Bookmarks'>) {
  const styles = useStyles();
  const [tab, setTab] = useState<BookmarksTab>('posts');
  const title = route.params?.headerTitle ?? strings.bookmarks.title;
  // A layout effect runs before the screen is painted, so that no other title flashes up first.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  const List = lists[tab];
  return (
    <View style={styles.page}>
      <BookmarksHeader selected={tab} onPress={setTab} />
      <List />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
