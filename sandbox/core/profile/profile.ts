/*
 * Serves profiles, renews tokens, and updates or deletes the caller's account. An update passes
 * through `mergeProfile` and possibly `changeUsername`, and is then copied to the feeds, so that
 * posts show the new author data.
 */
import { chatToken } from '../../chat/token';
import { feedToken } from '../../feeds';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import type { MemberCall } from '../account/session';
import { changeUsername } from '../account/usernames';
import { requirePlace, mergeProfile } from './answers';
import { updateFeedUser } from './feedUser';
import { memberRecord, ownRecord } from './records';

export const placeEndpoints: Endpoints<Call> = {
  '/shared/getZipCodeState': ({ body }) => ({ state: requirePlace(body.text('zipCode')).state }),
};

export const profileEndpoints: Endpoints<MemberCall> = {
  '/native/getMyUserInfo': ({ world, me }) => ownRecord(world, me),
  '/web/getMyUser': ({ world, me }) => ownRecord(world, me),

  '/native/getUserProfile': ({ world, body, me }) => {
    // An unknown id gives null and not an error.
    const member = world.members[body.text('userId')];
    return member ? memberRecord(world, me, member) : null;
  },

  '/shared/updateUserProfile': ({ sandbox, world, body, me }) => {
    const request = body.record('clientUserRequest');
    // Merging comes first, so an invalid field is rejected before the username changes.
    const profile = mergeProfile(world, request, me.profile);
    if (request.text('displayName')) changeUsername(world, me, request.text('displayName'));
    // The merged profile still has the old username, so the current one is taken from
    // `me.profile`, after `changeUsername` has run.
    me.profile = { ...profile, username: me.profile.username };
    me.settings.enableSubscriptionLetter =
      request.flag('enableSubscriptionLetter') ?? me.settings.enableSubscriptionLetter;
    updateFeedUser(sandbox.feeds, me);
    return ownRecord(world, me);
  },

  '/native/refreshStreamToken': ({ world, body, me }) => {
    if (body.text('userId') !== me.id) throw new HttpError(403, 'This is not your account.');
    return { streamToken: feedToken(world.feeds, me.id) };
  },

  '/native/refreshSendBirdToken': ({ world, me }) => ({ sendbirdToken: chatToken(world, me.id) }),

  /** Deletes the account. The member's posts remain, with an unknown author. */
  '/shared/deleteMyUser': ({ sandbox, world, me }) => {
    sandbox.feeds.removeUser(me.id);
    // Files are keyed without their path, so "/files/abc" is deleted as "abc".
    for (const photo of me.profile.photos) delete world.files[photo.replace('/files/', '')];
    world.closedAccounts[me.emailAddress] = me.passwordHash;
    delete world.members[me.id];
  },
};
