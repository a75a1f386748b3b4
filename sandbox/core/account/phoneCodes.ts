import { randomInt } from 'node:crypto';
import { getUnexpired } from '../../sandbox';
import type { Sandbox } from '../../sandbox';
import type { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { samplePhone } from '../../world/fromSeed';
import type { Member, Phone, World } from '../../world/types';
import { roleRecord } from '../profile/roles';
import { getPasswordCheckedWebMember } from '../web/passwordChecked';
import {
  closeSession,
  requirePasswordCheckedMember,
  getSignedInMember,
  requireRightToAddFactor,
} from './session';
import { memberByEmail } from './signIn';
import { tokensFor } from './tokens';

const errorCodes = {
  notSent: 1200,
  wrongCode: 1210,
  voipNumber: 1211,
  notVerified: 1220,
  inUse: 1230,
  missing: 1240,
  blocked: 1250,
};
const minute = 60 * 1000;
const codeLifetimeMs = 10 * minute;
const verificationLifetimeMs = 60 * minute;
const maxTries = 5;

/** Area codes of the North American Numbering Plan. */
const canadianAreaCodes =
  '204 226 236 249 250 263 289 306 343 354 365 367 368 382 403 416 418 428 431 437 438 450 468 474 506 514 519 548 579 581 584 587 604 613 639 647 672 683 705 709 742 753 778 780 782 807 819 825 867 873 879 902 905'.split(
    ' ',
  );
/** Area codes that belong to no place. The sandbox treats numbers that start with them as VoIP numbers. */
const voipNumberPattern = /^5(00|2\d|33|44|66|77|88)/;
const premiumNumberPattern = /^900/;

export function phoneFrom(request: Body): Phone | undefined {
  const digits = (field: string) => request.text(field).replace(/\D/g, '');
  const phoneNumber = digits('phoneNumber');
  return phoneNumber
    ? { countryDialingCode: digits('countryDialingCode'), phoneNumber }
    : undefined;
}

const formatPhone = ({ countryDialingCode, phoneNumber }: Phone) =>
  `+${countryDialingCode}${phoneNumber}`;
const isSamePhone = (a: Phone, b?: Phone) => b !== undefined && formatPhone(a) === formatPhone(b);

function requirePhone(request: Body): Phone {
  const phone = phoneFrom(request);
  if (!phone?.countryDialingCode)
    throw new HttpError(400, 'Please enter your phone number.', errorCodes.missing);
  return phone;
}

/** Throws if the number is invalid or can't receive a text message. */
function requireReachable({ countryDialingCode, phoneNumber }: Phone): void {
  const isNorthAmerican = countryDialingCode === '1';
  // Without an error code: the app recognizes this error by its message.
  if (isNorthAmerican && canadianAreaCodes.includes(phoneNumber.slice(0, 3)))
    throw new HttpError(400, 'We can’t send a text message to a Canadian number.');
  if (isNorthAmerican && premiumNumberPattern.test(phoneNumber))
    throw new HttpError(403, 'This phone number can’t be used here.', errorCodes.blocked);
  if (isNorthAmerican ? !/^[2-9]\d{9}$/.test(phoneNumber) : phoneNumber.length < 6)
    throw new HttpError(
      400,
      'We couldn’t send a code to this number. Is it right?',
      errorCodes.notSent,
    );
}

/** Throws if the number belongs to another account, or if the member already has a different number. */
function requireOwnOrUnusedPhone(world: World, phone: Phone, member: Member | undefined): void {
  const owner = Object.values(world.members).find((account) => isSamePhone(phone, account.phone));
  if (owner && owner !== member)
    throw new HttpError(
      409,
      'There is already an account with this phone number.',
      errorCodes.inUse,
    );
  if (member?.phone && owner !== member)
    throw new HttpError(403, 'This is not the phone number of your account.', errorCodes.notSent);
}

function requireRightCode({ sandbox, body }: Call, phone: Phone): void {
  if (phone.countryDialingCode === '1' && voipNumberPattern.test(phone.phoneNumber))
    throw new HttpError(400, 'Internet phone numbers can’t be verified.', errorCodes.voipNumber);
  const pendingCode = getUnexpired(sandbox.pending.phoneCodes, formatPhone(phone));
  if (pendingCode) pendingCode.tries += 1;
  if (!pendingCode || pendingCode.tries > maxTries || pendingCode.code !== body.text('passcode'))
    throw new HttpError(400, 'This code is not right. Please try again.', errorCodes.wrongCode);
  sandbox.pending.phoneCodes.delete(formatPhone(phone));
}

/** Saves a verified phone number. An unverified member thereby becomes a verified one. */
function setPhone(member: Member, phone: Phone): void {
  member.phone = phone;
  if (member.role === 'unverified_user') member.role = 'verified_user';
}

/** Uses up the verification of a phone number for a new account. Throws if the number wasn't verified recently. */
export function takeVerifiedPhone({ pending, world }: Sandbox, phone: Phone): void {
  requireOwnOrUnusedPhone(world, phone, undefined);
  if (!getUnexpired(pending.verifiedPhones, formatPhone(phone)))
    throw new HttpError(400, 'Please verify your phone number again.', errorCodes.notVerified);
  pending.verifiedPhones.delete(formatPhone(phone));
}

export const phoneCodeEndpoints: Endpoints<Call> = {
  '/shared/sendPhonePasscode': ({ sandbox, world, body }) => {
    const phone = requirePhone(body);
    requireReachable(phone);
    requireOwnOrUnusedPhone(world, phone, memberByEmail(world, body.text('emailAddress')));
    const code = isSamePhone(phone, samplePhone.phone)
      ? samplePhone.code
      : String(randomInt(1_000_000)).padStart(6, '0');
    const expires = Date.now() + codeLifetimeMs;
    sandbox.pending.phoneCodes.set(formatPhone(phone), { code, expires, tries: 0 });
    sandbox.send(formatPhone(phone), `${code} is your verification code.`);
  },

  /** For a new account, or for a member who has no phone number yet. */
  '/shared/verifyPhonePasscode': (call) => {
    const phone = requirePhone(call.body);
    const me = getSignedInMember(call);
    requireOwnOrUnusedPhone(call.world, phone, me);
    requireRightCode(call, phone);
    if (me) setPhone(me, phone);
    else {
      const expires = Date.now() + verificationLifetimeMs;
      call.sandbox.pending.verifiedPhones.set(formatPhone(phone), { expires });
    }
  },

  /** Second step of signing in, after the password was accepted. */
  '/shared/verifyPhonePasscodeAndLogin': (call) => {
    const { world, body } = call;
    const phone = requirePhone(body);
    const me = getPasswordCheckedWebMember(call) ?? requirePasswordCheckedMember(call);
    if (!me.phone) requireRightToAddFactor(call, me);
    requireOwnOrUnusedPhone(world, phone, me);
    requireRightCode(call, phone);
    setPhone(me, phone);
    closeSession(call); // the response contains the token of a new one
    return { verified: true, _id: me.id, role: roleRecord(me.role), ...tokensFor(world, me) };
  },
};
