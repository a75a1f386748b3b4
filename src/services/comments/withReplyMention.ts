import type { OutgoingComment } from './types';

/** Mentions the author who gets the reply, which notifies them. Not needed if they are mentioned already, or reply to themselves. */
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
