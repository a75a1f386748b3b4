/*
 * Builds the web address of a post or comment, puts it on the clipboard and confirms that with a
 * toast.
 */
import { setStringAsync } from 'expo-clipboard';
import { QVConfig } from '@/config/QVConfig';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { isComment, type PostOrComment } from '@/services/members/authors';

/**
 * A comment opens its post's thread, with its own id after the `#`: comment c5 on post p1 ends in
 * `?id=p1&utm_medium=share#c5`.
 */
function getPostUrl(target: PostOrComment): string {
  const thread = `${QVConfig.get('kindrelWebUrl')}/thread/?id=`;
  return isComment(target)
    ? `${thread}${target.activity_id}&utm_medium=share#${target.id}`
    : `${thread}${target.id}&utm_medium=share`;
}

/** Copies the URL of a post or comment to the clipboard. Resolves with whether that worked. */
export async function copyPostUrl(target: PostOrComment): Promise<boolean> {
  try {
    await setStringAsync(getPostUrl(target));
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
  // Reached only after a successful copy.
  QVAlerts.showToast(strings.feed.linkCopied);
  return true;
}
