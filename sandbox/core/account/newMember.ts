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
import { keepDevice } from './settings';
import { normalEmail, requireGoodPassword, requireNewEmail } from './signIn';
import { tokensFor } from './tokens';
import { checkName } from './usernames';

/** The phone number or the passkey is the second factor of the new account, so it has to be proven first. */
export function addMember({ sandbox, world }: Call, sent: Body): Member {
  const emailAddress = normalEmail(sent.text('emailAddress'));
  const username = sent.text('displayName');
  requireNewEmail(world, emailAddress);
  requireGoodPassword(sent.text('password1'));
  if (!checkName(world, username).available)
    throw new Refusal(409, 'This username has already been taken.', 1280);
  const profile = { ...withAnswers(world, sent), username };

  const phone = phoneFrom(sent);
  if (phone) takeVerifiedPhone(sandbox, phone);
  const passkey = phone ? undefined : stillOpen(sandbox.pending.newPasskeys, emailAddress)?.passkey;
  sandbox.pending.newPasskeys.delete(emailAddress);

  const me: Member = {
    id: randomUUID(),
    emailAddress,
    passwordHash: hashPassword(sent.text('password1')),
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
      enableSubscriptionLetter: sent.flag('enableSubscriptionLetter') ?? true,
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
  const pushToken = sent.text('deviceToken') || null;
  keepDevice(world, me, sent.text('deviceUuid'), { os: sent.text('deviceType'), pushToken });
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
