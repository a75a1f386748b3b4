/*
 * Signs members in from the web front end and registers new ones. A right password leads straight
 * to tokens or, for members who need a second factor, to a mark that identifies them in later
 * requests, and to their own record without tokens. Registration renames the fields of the web
 * form for `addMember` and signs the new member in at once.
 */
import { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { addMember } from '../account/newMember';
import { memberByPassword, requireNewEmail } from '../account/signIn';
import { signedInRecord } from '../account/tokens';
import { checkUsername } from '../account/usernames';
import { ownRecord } from '../profile/records';
import { markPasswordChecked } from './passwordChecked';

/** Returns tokens only if the member needs no second factor. */
async function checkCredentials(call: Call) {
  const { world, body } = call;
  // This has to succeed before anything is marked, so a rejected password leaves no trace in
  // `sandbox.pending`.
  const me = await memberByPassword(world, body.record('loginRequest'));
  if (me.proxyLogin) return signedInRecord(world, me);
  markPasswordChecked(call, me);
  return { ...ownRecord(world, me), proxyLogin: false };
}

export const webSignInEndpoints: Endpoints<Call> = {
  '/web/login': checkCredentials,
  '/web/checkCredentials': checkCredentials,

  '/web/validateRegistrationEmail': ({ world, body }) => requireNewEmail(world, body.text('email')),

  '/username/canRegisterUsername': ({ world, body }) => checkUsername(world, body.text('username')),

  '/web/registerFromWeb': (call) => {
    // The renamed fields come after the spread and so win over fields of the same name in the
    // request: username "ana" becomes `displayName` "ana", whatever `displayName` was sent.
    const request = call.body.record('request');
    const me = addMember(
      call,
      new Body({
        ...request.fields,
        displayName: request.text('username'),
        password1: request.text('password'),
        countryCode: request.record('locationInfo').text('countryCode'),
      }),
    );
    return signedInRecord(call.world, me);
  },
};
