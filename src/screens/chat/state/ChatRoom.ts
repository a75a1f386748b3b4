import type { MemberProfile } from '@/lib/memberRecords';
import { chatClient, ChatError } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { clearMatchRequest, isChannelGone } from '@/services/chat/channelRequests';
import { findChannel } from '@/services/chat/findChannel';
import { updateListedConversation } from '@/services/chat/updateListedConversation';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { actions, member } from '@/services/session/appStore';
import type { ChatMessage, GroupChannel } from '@/store';

export type ChatPartner = Partial<MemberProfile>;
export type MatchState = Pick<
  MemberProfile,
  'isMatch' | 'matchRequestSent' | 'matchRequestReceived'
>;

export interface ChatRoomState {
  status: 'loading' | 'ready' | 'failed';
  channel: GroupChannel | null;
  /** The other member. Incomplete until the profile is loaded. */
  partner: ChatPartner | null;
  /**
   * Whether the other member can't be reached any more. The app then calls them a deleted account, but they may also have
   * deactivated it, or one of the two has left the conversation.
   */
  isPartnerGone: boolean;
  /** Whether `isPartnerGone` became true while this screen was open. */
  hasPartnerLeftWhileOpen: boolean;
}

/** What the chat screen was opened with: at least one of these. */
interface ChatTarget {
  partner?: ChatPartner | null;
  channelUrl?: string;
  isTodaysMatch?: boolean;
}

/**
 * Loads the conversation that a chat screen was opened for, and the other member's profile. Each screen has its own
 * instance, so that a message can't reach the wrong member.
 */
export class ChatRoom {
  private readonly observableState = observable<ChatRoomState>({
    status: 'loading',
    channel: null,
    partner: null,
    isPartnerGone: false,
    hasPartnerLeftWhileOpen: false,
  });
  private hasLeft = false;
  private hasProfile = false;
  /** Profile requests are numbered, so that a late response can't replace a newer one. */
  private lastRequestId = 0;
  private appliedRequestId = 0;

  constructor(private readonly target: ChatTarget) {
    this.update({ partner: target.partner ?? null });
  }

  getState = this.observableState.get;
  subscribe = this.observableState.subscribe;

  private get state(): ChatRoomState {
    return this.observableState.get();
  }

  private update(change: Partial<ChatRoomState>): void {
    this.observableState.set({ ...this.state, ...change });
  }

  private markPartnerGone(): void {
    if (!this.state.isPartnerGone)
      this.update({
        isPartnerGone: true,
        hasPartnerLeftWhileOpen: this.state.status === 'ready',
      });
  }

  /**
   * Stores the other member's profile. If it shows that a match request was accepted, removes the request from the
   * conversation. Both members' apps do this, because either may notice the match late.
   */
  private setPartner(partner: ChatPartner): void {
    const wasMatch = this.state.partner?.isMatch;
    this.update({ partner });
    if (partner.isMatch && !wasMatch && this.state.status === 'ready') this.removeMatchRequest();
  }

  /** Accepts responses again after `leave`. Call this before `open`. */
  enter(): void {
    this.hasLeft = false;
  }

  /** Ignores pending responses. */
  leave(): void {
    this.hasLeft = true;
  }

  /** Loads the conversation and the other member's profile, unless they are already loaded. Rejects if a request fails. */
  open = async (): Promise<void> => {
    this.update({ status: 'loading' });
    try {
      await this.loadMissing();
      if (!this.hasLeft) this.update({ status: 'ready' });
    } catch (failure) {
      if (this.hasLeft) return;
      if (isChannelGone(failure)) this.markPartnerGone();
      this.update({ status: 'failed' });
      throw failure;
    }
    const { channel, partner } = this.state;
    // If the two are already a match, `data` contains a match request that was accepted, but not removed.
    if (channel?.data && partner?.isMatch) this.removeMatchRequest();
  };

  private async loadMissing(): Promise<void> {
    const { isTodaysMatch, channelUrl } = this.target;
    if (isTodaysMatch && !channelUrl && !this.hasProfile) await this.loadTodaysMatch();
    const id = this.state.partner?.oauthId;
    await Promise.all([id && !this.hasProfile && this.loadProfile(id), this.loadChannel(id)]);
    const { channel, partner, isPartnerGone } = this.state;
    const channelPartner = SendBirdHelper.getChatUserFromChannel(channel, member());
    if (!channelPartner?.isActive) this.markPartnerGone();
    else if (!isPartnerGone && !(this.hasProfile && partner?.oauthId === channelPartner.userId)) {
      // Messages go to the member in the conversation, even if the screen was opened for another one. So show this member's profile.
      await this.loadProfile(channelPartner.userId);
    }
  }

  private async loadTodaysMatch(): Promise<void> {
    const { oauthId, auth } = member();
    const partner = await actions().fetchTodaysMatch(oauthId, auth, false);
    if (!partner?.oauthId) throw new Error(strings.errors.itsBeingShyTryAgain);
    this.update({ partner });
  }

  private async loadChannel(partnerId?: string): Promise<void> {
    if (this.state.channel) return;
    const { channelUrl } = this.target;
    const { oauthId = '' } = member();
    const requestChannel = () => {
      if (channelUrl) return chatClient().getChannel(channelUrl);
      if (!partnerId) throw new Error('Nobody to talk to');
      return SendBirdHelper.createSendbirdChannel(partnerId, `${oauthId}-${partnerId}`);
    };
    // Retrying is pointless if the service has rejected `channelUrl`, because the conversation no longer exists. Without a URL, it
    // is pointless if the other member's account was deleted.
    const shouldContinue = (failure?: unknown) =>
      !this.hasLeft && (channelUrl ? !(failure instanceof ChatError) : !this.state.isPartnerGone);
    const channel = await findChannel(requestChannel, shouldContinue);
    if (this.hasLeft) return;
    if (!channelUrl && !SendBirdHelper.getChatUserFromChannel(channel, member())) {
      this.markPartnerGone();
      throw new Error('ChatContainer failed to load SendBird user from channel');
    }
    this.update({ channel });
  }

  private async loadProfile(id: string): Promise<void> {
    QVErrorTracker.leaveBreadcrumb(`loadChatUserProfile: ${id}`);
    const requestId = ++this.lastRequestId;
    const partner = await actions().fetchUserProfile(id);
    if (!partner || this.hasLeft || requestId < this.appliedRequestId) return; // `partner` is undefined after sign-out
    this.appliedRequestId = requestId;
    if (partner.oauthId) {
      this.hasProfile = true;
      this.setPartner(partner);
    } else this.markPartnerGone();
  }

  /** Reloads the profile, because the other member may have answered a match request. Errors are only logged. */
  refresh = (): void => {
    const { partner, isPartnerGone } = this.state;
    if (!partner?.oauthId || partner.isMatch || isPartnerGone) return;
    this.loadProfile(partner.oauthId).catch((failure: unknown) => QVErrorTracker.notify(failure));
  };

  /** Checks after a lost connection whether the other member has answered a request, or deleted their account. */
  refreshAfterReconnect = (): void => {
    this.refresh();
    const { url } = this.state.channel ?? {};
    if (!url) return;
    chatClient()
      .getChannel(url)
      .then(this.updateChannel, (failure: unknown) => QVErrorTracker.notify(failure));
  };

  updateChannel = (channel: GroupChannel): void => {
    if (channel.url !== this.state.channel?.url) return;
    this.update({ channel });
    if (!SendBirdHelper.getChatUserFromChannel(channel, member())?.isActive) this.markPartnerGone();
  };

  /**
   * Updates the last message in the list of conversations and in this chat. A report about the chat partner may quote it.
   */
  setLastMessage(lastMessage: ChatMessage): void {
    const { channel } = this.state;
    if (!channel) return;
    this.update({ channel: { ...channel, lastMessage } });
    actions().setLastMessageForChannel(channel, lastMessage);
  }

  /**
   * Updates the match state after the member has sent or accepted a request. Responses to earlier profile requests will be ignored,
   * because they contain the previous state.
   */
  setMatch(match: Required<MatchState>): void {
    const { partner } = this.state;
    if (!partner) return;
    this.appliedRequestId = ++this.lastRequestId;
    this.setPartner({ ...partner, ...match });
    const { matchRequestSent, matchRequestReceived, isMatch } = match;
    const { updateUserMatchData } = actions();
    void updateUserMatchData(
      partner.oauthId ?? '',
      Boolean(matchRequestSent),
      Boolean(matchRequestReceived),
      Boolean(isMatch),
    );
  }

  /**
   * Removes the match request from the list of conversations and from the chat service, even if it isn't in the loaded data: this may
   * be outdated.
   */
  private removeMatchRequest(): void {
    const { url } = this.state.channel ?? {};
    if (!url) return;
    updateListedConversation(url, { data: '', isMatchRequest: false, matchRequestSent: false });
    clearMatchRequest(url).then(this.updateChannel, (failure: unknown) =>
      QVErrorTracker.notify(failure),
    );
  }
}
