/*
 * Draws a heart toggle with a count, for an activity or for a comment. One decision, `isChild`,
 * picks the handler as well as the counts and own reactions, so a press changes the same object
 * whose state is displayed.
 */
import type { FeedOperations } from '@/components/feeds/Feed';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { images } from '@/resources/images';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { ReactionToggleIcon } from './ReactionIcon';

interface Props extends Partial<
  Pick<FeedOperations, 'onToggleReaction' | 'onToggleChildReaction'>
> {
  activity?: FeedActivity;
  /** The comment to like, instead of `activity`. */
  reaction?: FeedReaction;
  reactionKind?: string;
  styles?: StyleOverrides;
}

export function LikeButton({
  activity,
  reaction,
  reactionKind = 'like',
  onToggleReaction,
  onToggleChildReaction,
  styles,
}: Props) {
  // Both the comment and its handler are needed. A `reaction` without `onToggleChildReaction`
  // falls back to `activity`.
  const isChild = reaction !== undefined && onToggleChildReaction !== undefined;
  // Gives undefined if the activity or its handler is missing, which is why `onPress` uses an
  // optional call before `catch`.
  const toggle = () =>
    isChild
      ? onToggleChildReaction(reactionKind, reaction, {}, {})
      : activity && onToggleReaction?.(reactionKind, activity, {}, {});
  return (
    <ReactionToggleIcon
      styles={buildStylesheet('likeButton', styles)}
      counts={isChild ? reaction.children_counts : activity?.reaction_counts}
      own_reactions={isChild ? reaction.own_children : activity?.own_reactions}
      kind={reactionKind}
      activeIcon={images.reactions.heartActive}
      inactiveIcon={images.reactions.heart}
      labelSingle="like"
      labelPlural="likes"
      onPress={() => {
        toggle()?.catch(() => {}); // the feed reports errors
      }}
    />
  );
}
