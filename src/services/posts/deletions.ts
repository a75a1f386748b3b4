import { getFailureKind } from '@/lib/failures';
import { sendOnce } from '@/lib/lostResponses';
import { actions } from '@/services/session/appStore';
import { isDeleted, applyDeletion } from './postCache';

/** Repeats the request if its response was lost. If the record is gone by then, the first request succeeded. */
async function deleteOnce(id: string, request: () => Promise<unknown>): Promise<void> {
  await sendOnce(request, async () => {
    if (isDeleted(id)) return true;
    try {
      await request();
    } catch (failure) {
      if (getFailureKind(failure) !== 'gone') throw failure;
    }
    return true;
  });
  applyDeletion(id);
}

export const deletePost = (id: string, authorId = ''): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamActivity(authorId, id));

/** Deletes a comment or a reply. */
export const deleteComment = (id: string): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamReaction(id));
