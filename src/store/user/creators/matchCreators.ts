/*
 * Sends, accepts and declines match requests through the core library. Each creator returns a
 * thunk that checks its parameters first and then runs the request in `withErrorHandling`, under
 * the name of the library function. The thunks dispatch nothing, so the store doesn't change here.
 */
import {
  acceptMatchRequest,
  declineMatchRequest,
  sendMatchRequest,
  type MatchSource,
} from 'quorvane-mendra-core';
import { appName } from '../../creators';
import { withErrorHandling } from '../../failures';
import type { Thunk } from '../../types';

export const matchCreators = {
  sendMatchRequest:
    (userId: string, channelUrl: string, source: MatchSource): Thunk<Promise<unknown>> =>
    async () => {
      // The checks run inside the async thunk, so a missing value rejects the returned promise
      // instead of throwing while the action is created. An empty string counts as missing.
      if (!userId) throw new Error('Missing userId parameter');
      if (!channelUrl) throw new Error('Missing channelUrl parameter');
      if (!source) throw new Error('Missing source parameter');
      return withErrorHandling('sendMatchRequest', () =>
        sendMatchRequest(userId, channelUrl, source, appName()),
      );
    },

  acceptMatchRequest:
    (requesterId: string): Thunk<Promise<unknown>> =>
    async () => {
      if (!requesterId) throw new Error('Missing parameters');
      return withErrorHandling('acceptMatchRequest', () =>
        acceptMatchRequest(requesterId, appName()),
      );
    },

  /** Declines a match request, and blocks the member who sent it. */
  declineMatchRequest:
    (userId: string): Thunk<Promise<unknown>> =>
    async () => {
      if (!userId) throw new Error('Missing parameters');
      return withErrorHandling('declineMatchRequest', () =>
        declineMatchRequest(userId, true, appName()),
      );
    },
};
