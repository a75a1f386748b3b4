import { kindOf } from '@/lib/failures';
import { strings } from '@/resources/strings';
import { changeListed } from '@/services/chat/listed';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { listedConversations } from './marks';

let isLearning = false;

const partnerIn = (channel: GroupChannel) =>
  SendBirdHelper.getChatUserFromChannel(channel, member());

function isUnnamed(channel: GroupChannel): boolean {
  const partner = partnerIn(channel);
  if (!partner || partner.isActive === false) return false;
  return !channel.named || channel.named.inChat !== partner.nickname;
}

/**
 * In the chat everybody may call themselves anything, so the list takes the names of the members' records. Each is asked for
 * once, and again when somebody changes theirs. What fails waits for the next look at the list, and keeps no other name away.
 */
export async function learnNames(failed: Set<string>): Promise<void> {
  if (isLearning) return;
  isLearning = true;
  const session = currentSession();
  try {
    for (;;) {
      const channel = listedConversations(member()).find(
        (one) => isUnnamed(one) && !failed.has(one.url),
      );
      const partner = channel && partnerIn(channel);
      if (!partner) return;
      try {
        const record = await actions().fetchUserProfile(partner.userId);
        if (!record || session !== currentSession()) return;
        const name = record.displayName ?? strings.labels.deletedUser;
        changeListed(channel.url, { named: { name, inChat: partner.nickname } });
      } catch (failure) {
        console.log('A name was not read', failure);
        if (kindOf(failure) === 'offline' || session !== currentSession()) return;
        failed.add(channel.url);
      }
    }
  } finally {
    isLearning = false;
  }
}
