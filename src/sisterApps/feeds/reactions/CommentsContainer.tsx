import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';

interface Props<Comment> {
  data: readonly Comment[];
  renderComment: (comment: Comment, place: number) => ReactNode;
  renderMoreLink: () => ReactNode;
  maxComments: number;
}

/** The first comments, and the way to the others. */
export const CommentsContainer = <Comment,>({
  data,
  renderComment,
  renderMoreLink,
  maxComments,
}: Props<Comment>) => (
  <View>
    {data.slice(0, maxComments).map((comment, place) => (
      <Fragment key={place}>{renderComment(comment, place)}</Fragment>
    ))}
    {data.length > maxComments ? renderMoreLink() : null}
  </View>
);
