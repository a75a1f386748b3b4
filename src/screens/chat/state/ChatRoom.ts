import type { MemberProfile } from '@/lib/memberRecords';
import { chatClient, ChatError } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { clearRequest, isChannelGone } from '@/services/chat/channelSteps';
import { findChannel } from '@/services/chat/findChannel';
import { changeListed } from '@/services/chat/listed';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { actions, member } from '@/services/session/appStore';
import type { ChatMessage, GroupChannel } from '@/store';

export type ChatPartner = Partial<MemberProfile>;
export type MatchState = Pick<
  MemberProfile,
  'isMatch' | 'matchRequestSent' | 'matchRequestReceived'
>;

export interface Room {
  status: 'loading' | 'ready' | 'failed';
  channel: GroupChannel | null;
  /** The other member, as far as they are known. */
  partner: ChatPartner | null;
  /** Their account is gone. */
  isDeleted: boolean;
  /** That happened while the member was here. */
  hasLeft: boolean;
}

interface Wanted {
  partner?: ChatPartner | null;
  channelUrl?: string;
  isTodaysMatch?: boolean;
}

/**
 * Finds the conversation that a chat screen was opened for, and how the two members stand to each other. It belongs to
 * that screen alone, so nothing that is written there can reach anybody else.
 */
export class ChatRoom {
  private readonly held = observable<Room>({
    status: 'loading',
    channel: null,
    partner: null,
    isDeleted: false,
    hasLeft: false,
  });
  private isLeft = false;
  private hasProfile = false;
  /** Profiles are counted: a late answer doesn't replace that to a later request. */
  private asked = 0;
  private shown = 0;

  constructor(private readonly wanted: Wanted) {
    this.update({ partner: wanted.partner ?? null });
  }

  getState = this.held.get;
  subscribe = this.held.subscribe;

  private get state(): Room {
    return this.held.get();
  }

  private update(change: Partial<Room>): void {
    this.held.set({ ...this.state, ...change });
  }

  private losePartner(): void {
    if (!this.state.isDeleted)
      this.update({ isDeleted: true, hasLeft: this.state.status === 'ready' });
  }

  /** Both members see to it that a match is no longer listed as a request: either may hear of it late. */
  private showPartner(partner: ChatPartner): void {
    const wasMatch = this.state.partner?.isMatch;
    this.update({ partner });
    if (partner.isMatch && !wasMatch && this.state.status === 'ready') this.forgetRequest();
  }

  enter(): void {
    this.isLeft = false;
  }

  /** What is still on its way comes too late. */
  leave(): void {
    this.isLeft = true;
  }

  /** Gets whatever is missing. Fails when that can't be had now. */
  open = async (): Promise<void> => {
    this.update({ status: 'loading' });
    try {
      await this.findAll();
      if (!this.isLeft) this.update({ status: 'ready' });
    } catch (failure) {
      if (this.isLeft) return;
      if (isChannelGone(failure)) this.losePartner();
      this.update({ status: 'failed' });
      throw failure;
    }
    const { channel, partner } = this.state;
    if (channel?.data && partner?.isMatch) this.forgetRequest();
  };

  private async findAll(): Promise<void> {
    const { isTodaysMatch, channelUrl } = this.wanted;
    if (isTodaysMatch && !channelUrl && !this.hasProfile) await this.findTodaysMatch();
    const id = this.state.partner?.oauthId;
    await Promise.all([id && !this.hasProfile && this.loadProfile(id), this.findChannel(id)]);
    const { channel, partner, isDeleted } = this.state;
    const other = SendBirdHelper.getChatUserFromChannel(channel, member());
    if (!other?.isActive) this.losePartner();
    else if (!isDeleted && !(this.hasProfile && partner?.oauthId === other.userId)) {
      await this.loadProfile(other.userId); // whoever is in the conversation is the one who reads it
    }
  }

  private async findTodaysMatch(): Promise<void> {
    const { oauthId, auth } = member();
    const partner = await actions().fetchTodaysMatch(oauthId, auth, false);
    if (!partner?.oauthId) throw new Error(strings.errors.itsBeingShyTryAgain);
    this.update({ partner });
  }

  private async findChannel(partnerId?: string): Promise<void> {
    if (this.state.channel) return;
    const { channelUrl } = this.wanted;
    const { oauthId = '' } = member();
    const ask = () => {
      if (channelUrl) return chatClient().getChannel(channelUrl);
      if (!partnerId) throw new Error('Nobody to talk to');
      return SendBirdHelper.createSendbirdChannel(partnerId, `${oauthId}-${partnerId}`);
    };
    // With somebody who has left, only a known conversation can be opened. One that is refused isn't there any more.
    const isWanted = (failure?: unknown) =>
      !this.isLeft && (channelUrl ? !(failure instanceof ChatError) : !this.state.isDeleted);
    const channel = await findChannel(ask, isWanted);
    if (this.isLeft) return;
    if (!channelUrl && !SendBirdHelper.getChatUserFromChannel(channel, member())) {
      this.losePartner();
      throw new Error('ChatContainer failed to load SendBird user from channel');
    }
    this.update({ channel });
  }

  private async loadProfile(id: string): Promise<void> {
    QVErrorTracker.leaveBreadcrumb(`loadChatUserProfile: ${id}`);
    const request = ++this.asked;
    const partner = await actions().fetchUserProfile(id);
    if (!partner || this.isLeft || request < this.shown) return; // nothing comes when the session has ended
    this.shown = request;
    if (partner.oauthId) {
      this.hasProfile = true;
      this.showPartner(partner);
    } else this.losePartner();
  }

  /** The other member may have answered a request. Whoever is writing isn't disturbed by a failure. */
  refresh = (): void => {
    const { partner, isDeleted } = this.state;
    if (!partner?.oauthId || partner.isMatch || isDeleted) return;
    this.loadProfile(partner.oauthId).catch((failure: unknown) => QVErrorTracker.notify(failure));
  };

  /** While the line was lost nobody told that the other member has left. */
  catchUp = (): void => {
    this.refresh();
    const { url } = this.state.channel ?? {};
    if (!url) return;
    chatClient()
      .getChannel(url)
      .then(this.changeChannel, (failure: unknown) => QVErrorTracker.notify(failure));
  };

  changeChannel = (channel: GroupChannel): void => {
    if (channel.url !== this.state.channel?.url) return;
    this.update({ channel });
    if (!SendBirdHelper.getChatUserFromChannel(channel, member())?.isActive) this.losePartner();
  };

  /** The list shows it, and a report names it. */
  setLastMessage(lastMessage: ChatMessage): void {
    const { channel } = this.state;
    if (!channel) return;
    this.update({ channel: { ...channel, lastMessage } });
    actions().setLastMessageForChannel(channel, lastMessage);
  }

  /** What the member has done about it. Answers that were asked for before don't know of it. */
  setMatch(match: Required<MatchState>): void {
    const { partner } = this.state;
    if (!partner) return;
    this.shown = ++this.asked;
    this.showPartner({ ...partner, ...match });
    const { matchRequestSent, matchRequestReceived, isMatch } = match;
    const { updateUserMatchData } = actions();
    void updateUserMatchData(
      partner.oauthId ?? '',
      Boolean(matchRequestSent),
      Boolean(matchRequestReceived),
      Boolean(isMatch),
    );
  }

  /** The copy of the conversation may be from before the request. */
  private forgetRequest(): void {
    const { url } = this.state.channel ?? {};
    if (!url) return;
    changeListed(url, { data: '', isMatchRequest: false, matchRequestSent: false });
    clearRequest(url).then(this.changeChannel, (failure: unknown) =>
      QVErrorTracker.notify(failure),
    );
  }
}
