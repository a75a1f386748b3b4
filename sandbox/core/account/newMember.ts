import { randomUUID } from 'node:crypto';
import { convertToUserResponseObject } from 'quorvane-mendra-core';
import { stillOpen } from '../../sandbox';
import type { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import { settingsOfNewMember } from '../../world/fromSeed';
import { hashPassword } from '../../world/passwords';
import type { Member } from '../../world/types';
import { withAnswers } from '../profile/answers';
import { tellFeeds } from '../profile/feedUser';
import { ownRecord } from '../profile/records';
import { phoneFrom, takeVerifiedPhone } from './phoneCodes';
import { registerDevice } from './settings';
import { normalEmail, requireValidPassword, requireNewEmail } from './signIn';
import { tokensFor } from './tokens';
import { checkName } from './usernames';

/**
 * Creates a member. A phone number must have been verified before. The second factor of the account is this number or a
 * passkey registered before.
 */
export function addMember({ sandbox, world }: Call, request: Body): Member {
  const emailAddress = normalEmail(request.text('emailAddress'));
  const username = request.text('displayName');
  requireNewEmail(world, emailAddress);
  requireValidPassword(request.text('password1'));
  if (!checkName(world, username).available)
    throw new Refusal(409, 'This username has already been taken.', 1280);
  const profile = { ...withAnswers(world, request), username };

  const phone = phoneFrom(request);
  if (phone) takeVerifiedPhone(sandbox, phone);
  const passkey = phone ? undefined : stillOpen(sandbox.pending.newPasskeys, emailAddress)?.passkey;
  sandbox.pending.newPasskeys.delete(emailAddress);

  const me: Member = {
    id: randomUUID(),
    emailAddress,
    passwordHash: hashPassword(request.text('password1')),
    phone,
    proxyLogin: false,
    role: phone || passkey ? 'verified_user' : 'unverified_user',
    created: Date.now(),
    lastSeen: Date.now(),
    alwaysOnline: false,
    renamed: [],
    profile,
    settings: {
      ...settingsOfNewMember,
      enableSubscriptionLetter: request.flag('enableSubscriptionLetter') ?? true,
    },
    blockedIds: [],
    hiddenIds: [],
    reportedPostIds: [],
    supportedPostIds: [],
    groupVisits: {},
    devices: {},
    passkeys: passkey ? [passkey] : [],
  };
  world.members[me.id] = me;
  const pushToken = request.text('deviceToken') || null;
  registerDevice(world, me, request.text('deviceUuid'), {
    os: request.text('deviceType'),
    pushToken,
  });
  delete world.closedAccounts[emailAddress];
  tellFeeds(sandbox.feeds, me);
  return me;
}

export const newMemberEndpoints: Endpoints<Call> = {
  '/shared/validateDisplayName': ({ world, body }) => checkName(world, body.text('displayName')),

  '/native/createUserProfile': (call) => {
    const { world, body } = call;
    const me = addMember(call, body.record('userRequest'));
    const record = { ...ownRecord(world, me), ...tokensFor(world, me) };
    return { data: { user: convertToUserResponseObject(record, true, 'vdr') } };
  },
};
