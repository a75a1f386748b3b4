/*
 * Renders the reactions of kind "comment" through `ReactionList` and hands each one to the item
 * component as its `comment` prop. The caller may replace the default item.
 */
import { memo } from 'react';
import { smartRender, type Renderable } from '@/components/feeds/smartRender';
import { ReactionList, type ReactionListProps } from '../ReactionList';
import { CommentItem as DefaultItem, type CommentItemProps } from './CommentItem';
import { SectionHeader } from './SectionHeader';

/**
 * `reactionKind` and `Reaction` are missing from the picked props because the list sets both
 * itself.
 */
type Props = Pick<
  ReactionListProps,
  | 'activityId'
  | 'activityPath'
  | 'infiniteScroll'
  | 'oldestToNewest'
  | 'reverseOrder'
  | 'flatListProps'
> & { CommentItem?: Renderable<CommentItemProps> };

/** The comments on an activity. Must be rendered inside a `Feed`. */
export const CommentList = memo(({ CommentItem = DefaultItem, ...props }: Props) => (
  <ReactionList
    {...props}
    reactionKind="comment"
    Reaction={({ reaction }) => smartRender(CommentItem, { comment: reaction })}
  >
    <SectionHeader>Comments</SectionHeader>
  </ReactionList>
));
