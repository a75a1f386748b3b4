/*
 * Shows bookmarked articles as rows with a picture, a category, a title and a bookmark button.
 * `BookmarksList` loads the rows and hands each one to `Row`, which opens web pages through
 * `openPage` and changes the bookmark through `toggleBookmark`. A toggle doesn't touch the list's
 * rows; the button takes its state from the activity's reactions.
 */
import { Reaction } from 'quorvane-mendra-core';
import { Pressable, View } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { ReactionToggleButton } from '@/components/posts/reactions/ReactionToggleButton';
import { QVText } from '@/components/QVText';
import { QVConfig } from '@/config/QVConfig';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { bookmarkedArticles, type ArticleRow } from '@/services/bookmarks/readBookmarks';
import { toggleReactionWithToast } from '@/services/bookmarks/toggleReactionWithToast';
import type { FeedActivity } from '@/services/feeds/types';
import { goTo } from '@/services/navigation/goTo';
import { useRecord } from '@/services/posts/useRecord';
import { BookmarksList } from './BookmarksList';

const { BOOKMARK_ARTICLE } = Reaction;
const { bookmark, bookmarkActive } = images.reactions;

/**
 * Undefined parts are skipped, so an article without a category still gets an address. The parts
 * 'a b' and 'c' give `discover/a%20b/c/?hideHeader=1`, and 'a b' alone gives
 * `discover/a%20b/?hideHeader=1`. Encoding each part keeps a slash or question mark in it from
 * changing the path.
 */
function openPage(...path: (string | undefined)[]): void {
  const parts = path.filter((part) => part !== undefined).map(encodeURIComponent);
  const url = [QVConfig.get('kindrelWebUrl'), 'discover', ...parts, '?hideHeader=1'].join('/');
  goTo('WebBrowser', { url });
}

/**
 * `wasBookmarked` is the state before the press, so true means that this call removes the
 * bookmark. The toast and the analytics event come after the awaited toggle, so that they report
 * only a change that succeeded.
 */
async function toggleBookmark(
  activity: FeedActivity,
  title: string,
  wasBookmarked: boolean,
): Promise<void> {
  try {
    // Reactions to a post or article have level 1, those to a comment level 2.
    await toggleReactionWithToast(BOOKMARK_ARTICLE, activity, { level: 1 }, {}, wasBookmarked);
  } catch {
    return; // an error was already shown, or it was a second tap
  }
  const { added, removed } = strings.bookmarks.articles;
  QVAlerts.showToast(wasBookmarked ? removed : added);
  QVAnalytics.event(analyticsEvents.ELEMENT_CLICKED, {
    ElementType: 'Button',
    Location: title,
    Text: wasBookmarked ? 'Unbookmark' : 'Bookmark',
  });
}

function Row({
  article: { title, imageUrl, slug, category },
  activity: listedActivity,
}: ArticleRow) {
  const styles = useStyles();
  // The list holds the activity as it was loaded. A record, if there is one, takes precedence, so
  // that the button doesn't depend on the loaded copy alone.
  const activity = useRecord(listedActivity) ?? listedActivity;
  // Shared by the picture and the title. The picture is taken out of the tab order, so that
  // keyboard users don't stop twice at the same link.
  const open = () => openPage(category?.code, slug);
  return (
    <View style={styles.row}>
      <Pressable onPress={open} accessible={false} tabIndex={-1}>
        <QVCachedImage source={{ uri: imageUrl }} alt={title} style={styles.image} />
      </Pressable>
      <View style={styles.texts}>
        {category?.text ? (
          <Pressable role="link" hitSlop={8} onPress={() => openPage(category.code)}>
            <QVText style={styles.category}>{category.text}</QVText>
          </Pressable>
        ) : null}
        <Pressable role="link" onPress={open} style={styles.link}>
          <QVText style={styles.title}>{title}</QVText>
        </Pressable>
      </View>
      <ReactionToggleButton
        kind={BOOKMARK_ARTICLE}
        aria-label={`Bookmark ${title}`}
        own_reactions={activity.own_reactions}
        inactiveIcon={bookmark}
        activeIcon={bookmarkActive}
        onPress={(_kind, wasBookmarked) => toggleBookmark(activity, title, wasBookmarked)}
      />
    </View>
  );
}

/** Bookmarked articles. If a bookmark is removed, its article stays in the list until the tab is opened again. */
export const BookmarksArticles = () => (
  <BookmarksList
    bookmarks={bookmarkedArticles}
    type="article"
    getKey={({ article }) => article._id}
    renderRow={(row) => <Row {...row} />}
  />
);

/**
 * The title's link needs its minimum height: a title of one line would take only 4 + 22 = 26,
 * which is hard to hit, instead of 44.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 12,
    paddingLeft: 16,
    paddingRight: 4,
    borderBottomWidth: 1,
    borderColor: '$separator',
  },
  image: {
    width: 134,
    height: 101,
    borderRadius: 8,
    backgroundColor: '$grayLightBackground',
  },
  texts: { flex: 1 },
  category: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  link: { minHeight: 44, paddingTop: 4 },
  title: { fontFamily: '$fontTitle', lineHeight: 22 },
});
