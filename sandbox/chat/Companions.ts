import { replies } from '../seed/conversations';
import type { Sandbox } from '../sandbox';
import type { Conversation, Message } from '../world/types';
import type { ChatService } from './ChatService';
import { getOtherMemberId } from './conversations';

const getReadingDurationMs = () => 2000 + Math.random() * 4000;
const typingDurationMs = 3000;
const replyProbability = 0.7;

/** Plays the sample members that no developer has signed in as: accepts match requests and replies to most messages. */
export class Companions {
  constructor(
    private readonly sandbox: Sandbox,
    private readonly chat: ChatService,
  ) {}

  onMessage(conversation: Conversation, { by }: Message): void {
    const companionId = getOtherMemberId(conversation, by);
    if (!companionId || this.chat.hasSignedIn(companionId)) return;
    const isMatchRequest = this.hasPendingRequest(companionId, by);
    if (!isMatchRequest && Math.random() > replyProbability) return;
    setTimeout(() => this.reply(conversation, companionId, by), getReadingDurationMs()).unref();
  }

  private hasPendingRequest(companionId: string, senderId: string): boolean {
    const request = this.sandbox.world.matchRequests.findLast(
      ({ from, to }) => from === senderId && to === companionId,
    );
    return request?.status === 'pending';
  }

  private reply(conversation: Conversation, companionId: string, senderId: string): void {
    const { conversations, matchRequests } = this.sandbox.world;
    // Stop if the sandbox was reset, or if the companion has left the conversation.
    if (!conversations.includes(conversation) || !conversation.readers[companionId]) return;
    if (this.hasPendingRequest(companionId, senderId)) {
      for (const request of matchRequests) {
        if (request.from === senderId && request.to === companionId) request.status = 'accepted';
      }
      conversation.data = '';
      this.chat.notifyOfChange(conversation, companionId);
    }
    this.chat.sendTyping(conversation, companionId, true);
    // Different members mostly choose different replies, because their ids differ in length.
    const replyIndex = conversation.messages.length + companionId.length;
    setTimeout(() => {
      const text = replies[replyIndex % replies.length] ?? '';
      this.chat.sendMessage(conversation, { by: companionId, text, customType: '' });
    }, typingDurationMs).unref();
  }
}
