import type { UserRequest } from 'quorvane-mendra-core';
import { isAndroid } from '@/resources/device';
import type { MemberProfile } from './memberRecords';
import { toAnswersRequest } from './profileAnswers';

/** The signed-in member's record, including the fields that are only set during sign-up. */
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

/** Values that the back end needs in another form than the member's record has them. */
type ConvertedValues = {
  /** URLs or base64 strings. The main photo comes first. */
  photos: string[];
  deviceToken: string | null;
};

/** Converts the member's record to a request that updates the profile. */
export function toUserRequest(
  user: RequestSource,
  { photos, deviceToken }: ConvertedValues,
): UserRequest {
  const [profilePic = '', ...extraPhotos] = photos;
  return {
    ...toAnswersRequest(user),
    deviceToken,
    deviceUuid: user.deviceUuid,
    deviceType: isAndroid ? 'android' : 'ios',
    displayName: user.displayName,
    displayNameMigrated: false, // accepts a username that the back end has changed
    emailAddress: user.email,
    extraProfilePics: extraPhotos.filter(Boolean),
    firstName: user.firstName,
    lastName: user.lastName,
    mixpanelDistinctId: user.mixpanelDistinctId,
    oauthId: user.oauthId,
    profilePic,
  };
}

/**
 * Returns the fields that are only known during sign-up. They aren't part of later updates, which would overwrite them with the
 * app's initial values.
 */
export const toAccountRequest = (user: RequestSource): UserRequest => ({
  appleToken: user.appleIdentityToken || null,
  countryDialingCode: user.phoneNumberCountryCodeNumber || '',
  enableSubscriptionLetter: user.enableSubscriptionLetter,
  password1: user.password,
  phoneNumber: user.phoneNumber || '',
});
