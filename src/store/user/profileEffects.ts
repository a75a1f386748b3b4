import type { Middleware } from 'redux';
import { switchQuestionsByGender, switchQuestionsByStage } from '@/config/questionSwitches';
import type { Action } from '../actionTypes';
import { logFailure } from '../failures';
import { ports } from '../ports';
import type { StoreState } from '../types';

/** Middleware that updates analytics, chat, profile questions and feeds when the member's profile was received. */
export const profileEffects: Middleware<object, StoreState> = (store) => (next) => (rawAction) => {
  const action = rawAction as Action;
  if (action.type !== 'SET_USER_QV_PROFILE') return next(action);

  const before = store.getState().user;
  const result = next(action);
  const member = store.getState().user;

  // The response to a password contains the profile, too, but the sign-in may be abandoned before its second factor. The next
  // member's events would then include this profile.
  if (member.isLoggedIn) ports.analytics.trackUserProfileWithAnalytics(member);
  const photoUrl = member.photos[0] ?? '';
  if (photoUrl !== (before.photos[0] ?? '') || member.displayName !== before.displayName) {
    ports.chat
      .updateCurrentUserInfo(member.displayName ?? '', photoUrl)
      .catch((failure: unknown) => logFailure('updateCurrentUserInfo', failure));
  }
  switchQuestionsByGender(member.genderCode);
  switchQuestionsByStage(member.diseaseTypeCode);
  ports.feeds.updateUser(member, action.matchStatus, action.hasPushPermission);
  return result;
};
