/*
 * Builds the core service from the endpoint tables of the account, community, profile and web
 * folders. The tables are grouped by what their handlers need: public ones get the call as it
 * arrives, while the others get the member call that `requireSignedIn` returns. Deletions are
 * added on their own, for the DELETE method.
 */
import type { Sandbox } from '../sandbox';
import { coreErrorBody, jsonService } from '../service/endpoints';
import { baseDataEndpoints } from './community/baseData';
import { communityEndpoints } from './community/community';
import { discoverEndpoints } from './community/discover';
import { groupEndpoints } from './community/groups';
import { liveChatEndpoints, openAndCloseLiveChats } from './community/liveChats';
import { matchEndpoints } from './community/matches';
import { mentionEndpoints } from './community/mentions';
import { moderationEndpoints } from './community/moderation';
import { newMemberEndpoints } from './account/newMember';
import { ownPasskeyEndpoints, passkeyEndpoints } from './account/passkeys';
import { phoneCodeEndpoints } from './account/phoneCodes';
import { postDeletions, postEndpoints } from './community/posts';
import { placeEndpoints, profileEndpoints } from './profile/profile';
import { requireSignedIn } from './account/session';
import { settingsEndpoints } from './account/settings';
import { signInEndpoints, signOutEndpoints } from './account/signIn';
import { ownAccountEndpoints } from './web/ownAccount';
import { visitorFeedEndpoints } from './web/visitorFeeds';
import { visitorEndpoints } from './web/visitors';
import { webSignInEndpoints } from './web/signIn';

/**
 * If two tables contain the same path, the later one silently replaces the earlier, so paths have
 * to be unique within each group.
 */
const publicEndpoints = {
  ...baseDataEndpoints,
  ...discoverEndpoints,
  ...newMemberEndpoints,
  ...passkeyEndpoints,
  ...phoneCodeEndpoints,
  ...placeEndpoints,
  ...signInEndpoints,
  ...visitorEndpoints,
  ...visitorFeedEndpoints,
  ...webSignInEndpoints,
};

/**
 * Handlers in these tables rely on `me`, so an endpoint that uses it belongs here and not in the
 * public group.
 */
const memberEndpoints = {
  ...communityEndpoints,
  ...groupEndpoints,
  ...liveChatEndpoints,
  ...matchEndpoints,
  ...mentionEndpoints,
  ...moderationEndpoints,
  ...ownAccountEndpoints,
  ...ownPasskeyEndpoints,
  ...postEndpoints,
  ...profileEndpoints,
  ...settingsEndpoints,
  ...signOutEndpoints,
};

export function coreService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, coreErrorBody);
  add(publicEndpoints, (call) => call);
  add(memberEndpoints, (call) => {
    // Instead of a timer: live chats start and end when any member sends a request.
    openAndCloseLiveChats(sandbox);
    return requireSignedIn(call);
  });
  // Unlike the other member requests, deletions don't open or close live chats.
  add(postDeletions, (call) => requireSignedIn(call), 'DELETE');
  return service;
}
