import { kindOf } from '@/lib/failures';
import { doOnce } from '@/lib/lostAnswers';
import { actions } from '@/services/session/appStore';
import { isGone, noteDeletion } from './posts';

/** What was deleted already is there for no second try. */
async function deleteOnce(id: string, act: () => Promise<unknown>): Promise<void> {
  await doOnce(act, async () => {
    if (isGone(id)) return true;
    try {
      await act();
    } catch (failure) {
      if (kindOf(failure) !== 'gone') throw failure;
    }
    return true;
  });
  noteDeletion(id);
}

export const deletePost = (id: string, authorId = ''): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamActivity(authorId, id));

/** Also replies. */
export const deleteComment = (id: string): Promise<void> =>
  deleteOnce(id, () => actions().deleteStreamReaction(id));
