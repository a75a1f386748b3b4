/*
 * Fills the page while there are no rows to show: a spinner, an error with a retry button, or a
 * notice that nothing was found. A failure appears at once, but the notice waits for a timer that
 * starts when the status becomes 'ready'; until then the spinner stays. The notice is also
 * announced while the page has focus.
 */
import { useContext, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { EmptyPage, FailedPage } from '@/components/states/PageNotice';
import { announce } from '@/platform/announce';
import { PageFocusContext } from '@/platform/Modal';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { HitListState } from '@/services/search/HitList';

interface Props {
  status: HitListState<unknown>['status'];
  /** Space at the top, for a filter bar that floats above. */
  headerHeight?: number;
  onRetry: () => void;
}

/** Another search may follow immediately, so "no results" is shown with a delay. */
const EMPTY_STATE_DELAY_MS = 500;

/** Loading, empty or error state, shown instead of the results. */
export function SearchEmptyState({ status, headerHeight = 0, onRetry }: Props) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  const isFinished = status === 'ready';
  const [showsEmptyState, setShowsEmptyState] = useState(false);
  useEffect(() => {
    // If the status is 'ready' at 0 ms and changes at 300 ms, the cleanup stops the timer and the
    // notice never shows. The cleanup also resets the flag, so the next empty result waits the
    // full 500 ms again.
    if (!isFinished) return undefined;
    const timer = setTimeout(() => setShowsEmptyState(true), EMPTY_STATE_DELAY_MS);
    return () => {
      clearTimeout(timer);
      setShowsEmptyState(false);
    };
  }, [isFinished]);

  const isPageFocused = useContext(PageFocusContext);
  useEffect(() => {
    // If the notice appears while the page is out of focus, it is announced once focus returns.
    if (showsEmptyState && isPageFocused) announce(strings.search.emptyResults);
  }, [showsEmptyState, isPageFocused]);

  if (status === 'failed' || showsEmptyState) {
    return (
      <ScrollView
        keyboardDismissMode="on-drag"
        style={styles.page}
        contentContainerStyle={{ paddingTop: headerHeight }}
      >
        {status === 'failed' ? (
          <FailedPage title={strings.errors.somethingWentWrong} onRetry={onRetry} />
        ) : (
          <EmptyPage
            picture={images.graphics.searchEmptyResults}
            text={strings.search.emptyResults}
          />
        )}
      </ScrollView>
    );
  }
  return (
    <View style={[styles.page, styles.centered]}>
      <ActivityIndicator size="small" color={$grayText} accessibilityLabel="Searching" />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$grayLightBackground' },
  centered: { alignItems: 'center', justifyContent: 'center' },
});
