import type { Action } from '../actionTypes';
import { awaitableAction } from '../creators';
import { communityListCreators } from './creators/communityListCreators';
import { groupCreators } from './creators/groupCreators';
import { postCreators } from './creators/postCreators';

export const communityActionCreators = {
  ...communityListCreators,
  ...groupCreators,
  ...postCreators,
  /** Only clears the dates set by `setTodaysMessagesBannerDate`. Not called by this app, whose `logout` resets the whole store. */
  resetCommunityData: () => awaitableAction({ type: 'RESET_COMMUNITY_DATA' }),
  /** Stores on which day groups have last shown the banner above today's posts. Keys are group ids. */
  setTodaysMessagesBannerDate: (data: Record<string, string>): Action => ({
    type: 'SET_TODAYS_MESSAGE_BANNER_DATE',
    data,
  }),
};
