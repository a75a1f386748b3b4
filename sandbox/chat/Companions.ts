import { replies } from '../seed/conversations';
import type { Sandbox } from '../sandbox';
import type { Conversation, Message } from '../world/types';
import type { ChatService } from './ChatService';
import { otherIn } from './conversations';

/** In milliseconds: before somebody looks at their phone, and while they write. */
const readingTime = () => 2000 + Math.random() * 4000;
const writingTime = 3000;
/** They have other things to do as well. */
const answersAt = 0.7;

/** Sample members whom nobody plays: they accept requests, and write back now and then. */
export class Companions {
  constructor(
    private readonly sandbox: Sandbox,
    private readonly chat: ChatService,
  ) {}

  hear(conversation: Conversation, { by }: Message): void {
    const id = otherIn(conversation, by);
    if (!id || this.chat.isPlayed(id)) return;
    const isRequest = this.isAsked(id, by);
    if (!isRequest && Math.random() > answersAt) return;
    setTimeout(() => this.answer(conversation, id, by), readingTime()).unref();
  }

  private isAsked(id: string, by: string): boolean {
    const request = this.sandbox.world.matchRequests.findLast(
      ({ from, to }) => from === by && to === id,
    );
    return request?.status === 'pending';
  }

  private answer(conversation: Conversation, id: string, by: string): void {
    const { conversations, matchRequests } = this.sandbox.world;
    if (!conversations.includes(conversation) || !conversation.readers[id]) return; // reset, or left
    if (this.isAsked(id, by)) {
      for (const request of matchRequests) {
        if (request.from === by && request.to === id) request.status = 'accepted';
      }
      conversation.data = '';
      this.chat.tellOfChange(conversation, id);
    }
    this.chat.tellTyping(conversation, id, true);
    const said = conversation.messages.length + id.length; // not everybody begins with the same
    setTimeout(() => {
      const text = replies[said % replies.length] ?? '';
      this.chat.say(conversation, { by: id, text, customType: '' });
    }, writingTime).unref();
  }
}
