import type { OutgoingComment } from './types';

/** Whoever is answered hears of it by a mention, unless they are mentioned already or answer themselves. */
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
