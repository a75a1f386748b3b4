/*
 * Draws whatever the thread state already holds: without a post the card is left out, while the
 * row below depends on `older` alone. The component keeps no state of its own, and a press only
 * calls back to ThreadList, which loads the comments through the store.
 */
import { ActivityIndicator, Pressable, View } from 'react-native';
import { FeedActivityCard } from '@/components/posts/card/FeedActivityCard';
import { QVText } from '@/components/QVText';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { ThreadState } from './state/threadState';
import type { ThreadCardProps } from './useThreadCards';

interface Props {
  thread: ThreadState;
  cardProps: ThreadCardProps;
  onPressOlder: () => void;
}

/** Header of the comment list: the post, and a button that loads older comments. */
export function ThreadPost({ thread, cardProps, onPressOlder }: Props) {
  const styles = useStyles();
  // The spinner takes its color as a prop, not from the styles, so the variable's value is needed
  // here.
  const { $primary } = useStyleVariables();
  // If `older` is null, a spacer 4 high takes the button's place. `olderStatus` only controls the
  // spinner, so the button still reacts to presses during loading.
  const { post, older, olderStatus } = thread;
  return (
    <View>
      {post && (
        <FeedActivityCard
          {...cardProps}
          activity={post}
          showReactionsActionBar
          dividerHeight={constants.FEED_DIVIDER_HEIGHT}
        />
      )}
      {older === null ? (
        <View style={styles.spacer} />
      ) : (
        <Pressable role="button" onPress={onPressOlder} style={styles.older}>
          {({ pressed }) => (
            <>
              <QVText style={[styles.olderText, pressed && styles.pressed]}>
                {strings.groups.viewPreviousReplies}
              </QVText>
              {olderStatus === 'loading' && <ActivityIndicator size="small" color={$primary} />}
            </>
          )}
        </Pressable>
      )}
    </View>
  );
}

const useStyles = createStyles({
  spacer: { height: 4 },
  older: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 16,
  },
  olderText: { fontSize: 16, lineHeight: 22, color: '$primary' },
  pressed: { color: '$defaultText' },
});
