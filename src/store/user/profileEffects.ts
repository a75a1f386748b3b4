import type { Middleware } from '@reduxjs/toolkit';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import type { Action } from '../actionTypes';
import { logFailure } from '../failures';
import { ports } from '../ports';
import type { StoreState } from '../types';
import type { UserState } from './types';

function updateQuestions({ genderCode, diseaseTypeCode }: UserState): void {
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_PREGNANT_NOW, constants.SCREEN_PATHOLOGY_2],
    genderCode !== constants.MALE_GENDER_CODE,
  );
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_TREATMENT],
    diseaseTypeCode !== constants.DISEASE_TYPE_STAGE_IV_CODE,
  );
}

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
  updateQuestions(member);
  ports.feeds.updateUser(member, action.matchStatus, action.hasPushPermission);
  return result;
};
