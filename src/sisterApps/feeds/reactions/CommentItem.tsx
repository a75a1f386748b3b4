/*
 * Shows a comment with its author, text and age, and an optional footer. An error boundary
 * surrounds the content, so that one broken record doesn't take down the whole list.
 */
import type { ErrorInfo } from 'react';
import { View } from 'react-native';
import { Avatar } from '@/components/feeds/cards/Avatar';
import { RecordErrorBoundary } from '@/components/feeds/cards/RecordErrorBoundary';
import { humanizeTimestamp } from '@/components/feeds/humanizeTimestamp';
import { smartRender, type Renderable } from '@/components/feeds/smartRender';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';
import type { FeedReaction } from '@/services/feeds/types';

export interface CommentItemProps {
  comment: Pick<FeedReaction, 'user' | 'data' | 'created_at'>;
  Footer?: Renderable<object>;
  /**
   * Receives the item's props as well as the error, so that the handler can tell which comment
   * failed.
   */
  componentDidCatch?: (error: Error, info: ErrorInfo, props: CommentItemProps) => void;
  styles?: StyleOverrides;
}

/**
 * Must stay a separate component: a boundary catches errors from components below it, not from the
 * one that renders it.
 */
function CommentText({ comment, styles }: CommentItemProps) {
  const sheet = buildStylesheet('commentItem', styles);
  // A missing name becomes `Unknown` and missing text becomes empty. The space after each keeps
  // the author, text and time apart on the line.
  const { user, data, created_at } = comment;
  return (
    <>
      <Avatar source={user?.data?.profileImage} size={25} noShadow />
      <QVText style={sheet.commentText}>
        <QVText style={sheet.commentAuthor}>{`${user?.data?.name ?? 'Unknown'} `}</QVText>
        <QVText style={sheet.commentContent}>{`${data?.text ?? ''} `}</QVText>
        <QVText style={sheet.commentTime}>{humanizeTimestamp(created_at)}</QVText>
      </QVText>
    </>
  );
}

export function CommentItem(props: CommentItemProps) {
  const { comment, Footer, componentDidCatch, styles } = props;
  return (
    <View style={buildStylesheet('commentItem', styles).container}>
      <RecordErrorBoundary
        recordType="comment"
        record={comment}
        onError={componentDidCatch && ((error, info) => componentDidCatch(error, info, props))}
      >
        <CommentText {...props} />
        {smartRender(Footer, {})}
      </RecordErrorBoundary>
    </View>
  );
}
