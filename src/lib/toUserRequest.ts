import type { UserRequest } from 'quorvane-mendra-core';
import { isAndroid } from '@/resources/device';
import type { MemberProfile } from './memberRecords';
import { sendAnswers } from './profileAnswers';

/** The member's own record: the profile and what only sign-up knows. */
export type RequestSource = Partial<MemberProfile> & {
  photos: string[];
  password?: string;
  phoneNumber?: string;
  phoneNumberCountryCodeNumber?: string;
  appleIdentityToken?: string;
  mixpanelDistinctId?: string;
  enableSubscriptionLetter?: boolean;
  deviceUuid?: string;
};

/** What isn't in the member's record as the back end takes it. */
type Sent = {
  /** Each as an address or as base64, the main one first. */
  photos: string[];
  deviceToken: string | null;
};

/** The member's record in the form in which the back end updates profiles. */
export function toUserRequest(user: RequestSource, { photos, deviceToken }: Sent): UserRequest {
  const [profilePic = '', ...others] = photos;
  return {
    ...sendAnswers(user),
    deviceToken,
    deviceUuid: user.deviceUuid,
    deviceType: isAndroid ? 'android' : 'ios',
    displayName: user.displayName,
    displayNameMigrated: false,
    emailAddress: user.email,
    extraProfilePics: others.filter(Boolean),
    firstName: user.firstName,
    lastName: user.lastName,
    mixpanelDistinctId: user.mixpanelDistinctId,
    oauthId: user.oauthId,
    profilePic,
  };
}

/** What only a sign-up knows. An update would replace it by what the app starts with. */
export const toAccountRequest = (user: RequestSource): UserRequest => ({
  appleToken: user.appleIdentityToken || null,
  countryDialingCode: user.phoneNumberCountryCodeNumber || '',
  enableSubscriptionLetter: user.enableSubscriptionLetter,
  password1: user.password,
  phoneNumber: user.phoneNumber || '',
});
