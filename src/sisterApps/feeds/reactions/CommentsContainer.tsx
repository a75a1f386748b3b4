import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';

interface Props<Comment> {
  data: readonly Comment[];
  renderComment: (comment: Comment, index: number) => ReactNode;
  renderMoreLink: () => ReactNode;
  maxComments: number;
}

/** The first comments, and a link to the others if there are more. */
export const CommentsContainer = <Comment,>({
  data,
  renderComment,
  renderMoreLink,
  maxComments,
}: Props<Comment>) => (
  <View>
    {data.slice(0, maxComments).map((comment, index) => (
      <Fragment key={index}>{renderComment(comment, index)}</Fragment>
    ))}
    {data.length > maxComments ? renderMoreLink() : null}
  </View>
);
