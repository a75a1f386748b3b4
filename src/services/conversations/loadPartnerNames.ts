import { getFailureKind } from '@/lib/failures';
import { strings } from '@/resources/strings';
import { updateListedConversation } from '@/services/chat/updateListedConversation';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { getVisibleConversations } from './listFlags';

/** The session that names are being loaded for. */
let loadingSession: number | undefined;

const getPartner = (channel: GroupChannel) =>
  SendBirdHelper.getChatUserFromChannel(channel, member());

function needsName(channel: GroupChannel): boolean {
  const partner = getPartner(channel);
  if (!partner || partner.isActive === false) return false;
  return !channel.named || channel.named.inChat !== partner.nickname;
}

/**
 * Loads the names of the other members from their profiles, since members can choose any name in the chat service. Each profile
 * is fetched once, and again if the name in the chat service changes. If a profile can't be loaded, the conversation's URL is
 * added to `failedUrls`. Conversations in this set are skipped.
 */
export async function loadPartnerNames(failedUrls: Set<string>): Promise<void> {
  const session = currentSession();
  if (loadingSession === session) return;
  loadingSession = session;
  try {
    for (;;) {
      const channel = getVisibleConversations(member()).find(
        (conversation) => needsName(conversation) && !failedUrls.has(conversation.url),
      );
      const partner = channel && getPartner(channel);
      if (!partner) return;
      try {
        const record = await actions().fetchUserProfile(partner.userId);
        if (!record || session !== currentSession()) return;
        const name = record.displayName ?? strings.labels.deletedUser;
        updateListedConversation(channel.url, { named: { name, inChat: partner.nickname } });
      } catch (failure) {
        console.log('A name was not read', failure);
        if (getFailureKind(failure) === 'offline' || session !== currentSession()) return;
        failedUrls.add(channel.url);
      }
    }
  } finally {
    if (loadingSession === session) loadingSession = undefined;
  }
}
