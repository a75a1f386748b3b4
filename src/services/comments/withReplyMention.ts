import type { OutgoingComment } from './types';

/**
 * Mentions the author of the post, comment or reply that this comment answers, so that they are notified. Not needed if the text
 * already mentions them, or if members reply to themselves.
 */
export function withReplyMention(comment: OutgoingComment, memberId?: string): OutgoingComment {
  const { replyTo, mentionedUsers, text } = comment;
  if (!replyTo || replyTo.id === memberId) return comment;
  if (mentionedUsers.some(({ id }) => id === replyTo.id)) return comment;
  const name = replyTo.data?.name;
  return {
    ...comment,
    text: name ? `@${name} ${text}`.trim() : text,
    mentionedUsers: [...mentionedUsers, replyTo],
  };
}
