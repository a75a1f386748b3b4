import {
  acceptMatchRequest,
  declineMatchRequest,
  sendMatchRequest,
  type MatchSource,
} from 'quorvane-mendra-core';
import { appName } from '../../creators';
import { orHandleError } from '../../failures';
import type { Deferred } from '../../types';

export const matchCreators = {
  sendMatchRequest:
    (userId: string, channelUrl: string, source: MatchSource): Deferred<Promise<unknown>> =>
    async () => {
      if (!userId) throw new Error('Missing userId parameter');
      if (!channelUrl) throw new Error('Missing channelUrl parameter');
      if (!source) throw new Error('Missing source parameter');
      return orHandleError('sendMatchRequest', () =>
        sendMatchRequest(userId, channelUrl, source, appName()),
      );
    },

  acceptMatchRequest:
    (requesterId: string): Deferred<Promise<unknown>> =>
    async () => {
      if (!requesterId) throw new Error('Missing parameters');
      return orHandleError('acceptMatchRequest', () => acceptMatchRequest(requesterId, appName()));
    },

  /** Also blocks the member. */
  declineMatchRequest:
    (userId: string): Deferred<Promise<unknown>> =>
    async () => {
      if (!userId) throw new Error('Missing parameters');
      return orHandleError('declineMatchRequest', () =>
        declineMatchRequest(userId, true, appName()),
      );
    },
};
