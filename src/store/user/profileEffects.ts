import type { Middleware } from 'redux';
import { switchQuestionsByGender, switchQuestionsByStage } from '@/config/questionSwitches';
import type { Action } from '../actionTypes';
import { logFailure } from '../failures';
import { ports } from '../ports';
import type { StoreState } from '../types';

/** Whatever has to follow when the back end has sent the member's profile. */
export const profileEffects: Middleware<object, StoreState> = (store) => (next) => (received) => {
  const action = received as Action;
  if (action.type !== 'SET_USER_QV_PROFILE') return next(action);

  const before = store.getState().user;
  const result = next(action);
  const member = store.getState().user;

  ports.analytics.trackUserProfileWithAnalytics(member);
  const picture = member.photos[0] ?? '';
  if (picture !== (before.photos[0] ?? '') || member.displayName !== before.displayName) {
    ports.chat
      .updateCurrentUserInfo(member.displayName ?? '', picture)
      .catch((failure: unknown) => logFailure('updateCurrentUserInfo', failure));
  }
  switchQuestionsByGender(member.genderCode);
  switchQuestionsByStage(member.diseaseTypeCode);
  ports.feeds.updateUser(member, action.matchStatus, action.hasPushPermission);
  return result;
};
