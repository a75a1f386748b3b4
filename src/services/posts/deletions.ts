import { kindOf } from '@/lib/failures';
import { doOnce } from '@/lib/lostAnswers';
import { actions } from '@/services/session/appStore';
import { isGone, noteDeletion } from './posts';

/** Repeats the request if its response was lost. If the record is gone by then, the first request succeeded. */
async function deleteOnce(id: string, request: () => Promise<unknown>): Promise<void> {
  await doOnce(request, async () => {
    if (isGone(id)) return true;
    try {
      await request();
    } catch (failure) {
      if (kindOf(failure) !== 'gone') throw failure;
    }
    return true;
  });
  noteDeletion(id);
}

export const deletePost = (id: string, authorId = ''): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamActivity(authorId, id));

/** Also deletes replies. */
export const deleteComment = (id: string): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamReaction(id));
