import { replies } from '../seed/conversations';
import type { Sandbox } from '../sandbox';
import type { Conversation, Message } from '../world/types';
import type { ChatService } from './ChatService';
import { getOtherMemberId } from './conversations';

const getReadingMs = () => 2000 + Math.random() * 4000;
const typingMs = 3000;
const replyProbability = 0.7;

/** Simulates sample members as whom nobody has signed in: they accept match requests and reply to most messages. */
export class Companions {
  constructor(
    private readonly sandbox: Sandbox,
    private readonly chat: ChatService,
  ) {}

  onMessage(conversation: Conversation, { by }: Message): void {
    const id = getOtherMemberId(conversation, by);
    if (!id || this.chat.hasSignedIn(id)) return;
    const isMatchRequest = this.hasPendingRequest(id, by);
    if (!isMatchRequest && Math.random() > replyProbability) return;
    setTimeout(() => this.reply(conversation, id, by), getReadingMs()).unref();
  }

  private hasPendingRequest(id: string, by: string): boolean {
    const request = this.sandbox.world.matchRequests.findLast(
      ({ from, to }) => from === by && to === id,
    );
    return request?.status === 'pending';
  }

  private reply(conversation: Conversation, id: string, by: string): void {
    const { conversations, matchRequests } = this.sandbox.world;
    if (!conversations.includes(conversation) || !conversation.readers[id]) return; // reset, or the member left
    if (this.hasPendingRequest(id, by)) {
      for (const request of matchRequests) {
        if (request.from === by && request.to === id) request.status = 'accepted';
      }
      conversation.data = '';
      this.chat.notifyOfChange(conversation, id);
    }
    this.chat.sendTyping(conversation, id, true);
    const replyIndex = conversation.messages.length + id.length; // differs between members
    setTimeout(() => {
      const text = replies[replyIndex % replies.length] ?? '';
      this.chat.sendMessage(conversation, { by: id, text, customType: '' });
    }, typingMs).unref();
  }
}
