import { ComScoreModule } from '@/platform/collector/comScore';
import type { UserState } from '@/store';

type Person = Pick<UserState, 'oauthId' | 'genderCode' | 'birthDate'>;

/** comScore expects birth date and gender as a number, increased by this constant. */
const DEMOGRAPHIC_BASE = 19_991_999_999;

function genderDigit(code: string): string {
  if (!code) return '0';
  if (code.endsWith('female')) return '1';
  return code.endsWith('male') ? '2' : '3';
}

function dateDigits(birthDate: string | null): string {
  const digits = (birthDate ?? '').slice(0, 10).replaceAll('-', '');
  return /^\d{8}$/.test(digits) ? digits : '00000000';
}

function demographicOf({ genderCode, birthDate }: Person): string {
  const number = Number(`${dateDigits(birthDate)}00${genderDigit(genderCode)}`);
  return String(number + DEMOGRAPHIC_BASE);
}

/** Starts audience measurement. For a signed-in member, passes on their id and encoded demographics. */
export function initializeComScore(member: Person | null | undefined, hasConsent: boolean): void {
  const consent = hasConsent ? '1' : '0';
  if (!member?.oauthId) {
    ComScoreModule.initializeComScore(consent, '', '', '', '');
    return;
  }
  // "li" stands for a logged-in member, "01" for the type of the data.
  ComScoreModule.initializeComScore(consent, member.oauthId, 'li', demographicOf(member), '01');
}
