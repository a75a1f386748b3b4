/*
 * Sends support forms, download link requests and mailing list subscriptions to the core service,
 * and loads the e-mail digest. Each function makes one `corePost` call with the app name outside
 * the body. Nothing is validated or caught here, so callers check the input and handle rejections.
 */
import { corePost } from '../../request';

export async function submitCustomerSupportRequest(
  formData: object,
  appName: string,
): Promise<unknown> {
  return corePost('/web/submitCustomerSupport', { formData }, appName);
}

/** Sends the app's download link as a text message. */
export async function getAppDownloadLink(
  countryDialingCode: string,
  phoneNumber: string,
  appName: string,
): Promise<unknown> {
  return corePost('/sms/requestAppDownloadSms', { countryDialingCode, phoneNumber }, appName);
}

export async function unregisteredEmailSubscription(
  emailAddress: string,
  source: string,
  identifiers: object,
  appName: string,
): Promise<unknown> {
  return corePost(
    '/web/subscribeToUnregisteredMailingList',
    { emailAddress, source, identifiers },
    appName,
  );
}

export interface UnregisteredEmailDigestResponse {
  articles: unknown[];
  /** Forum threads. */
  activities: unknown[];
}

export async function getUnregisteredEmailDigest(
  appName: string,
): Promise<UnregisteredEmailDigestResponse> {
  // The undefined holds the place of the body, because the app name must be the third argument.
  return corePost('/web/getUnregisteredEmailDigest', undefined, appName);
}
