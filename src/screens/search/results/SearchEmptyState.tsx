import { useContext, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { EmptyPage, FailedPage } from '@/components/states/PageNotice';
import { announce } from '@/platform/announce';
import { PageInFront } from '@/platform/Modal';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { HitListState } from '@/services/search/HitList';

interface Props {
  status: HitListState<unknown>['status'];
  /** Something floats over so much of it. */
  headerHeight?: number;
  onRetry: () => void;
}

/** A search that is over may be followed by the next one at once. */
const PAUSE = 500;

/** Stands where the results would be. */
export function SearchEmptyState({ status, headerHeight = 0, onRetry }: Props) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  const isOver = status === 'ready';
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (!isOver) return undefined;
    const timer = setTimeout(() => setIsSettled(true), PAUSE);
    return () => {
      clearTimeout(timer);
      setIsSettled(false);
    };
  }, [isOver]);

  const isInFront = useContext(PageInFront);
  useEffect(() => {
    if (isSettled && isInFront) announce(strings.search.emptyResults);
  }, [isSettled, isInFront]);

  if (status === 'failed' || isSettled) {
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
    <View style={[styles.page, styles.waiting]}>
      <ActivityIndicator size="small" color={$grayText} accessibilityLabel="Searching" />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$grayLightBackground' },
  waiting: { alignItems: 'center', justifyContent: 'center' },
});
