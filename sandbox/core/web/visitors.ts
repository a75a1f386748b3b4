/*
 * Answers two requests that need no account, one for a text message with the app's address and one
 * for emails. Each checks where to send to and then hands a fixed text to `sandbox.send`.
 */
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { phoneFrom } from '../account/phoneCodes';
import { normalizeEmail, requireEmail } from '../account/signIn';

/** For visitors who ask for a link to the app or subscribe to emails. */
export const visitorEndpoints: Endpoints<Call> = {
  '/sms/requestAppDownloadSms': ({ sandbox, body, header }) => {
    const phone = phoneFrom(body);
    if (!phone?.countryDialingCode) throw new HttpError(400, 'Please enter your phone number.');
    const { countryDialingCode, phoneNumber } = phone;
    sandbox.send(`+${countryDialingCode}${phoneNumber}`, `The app: http://${header('host')}/site/`);
  },

  '/web/subscribeToUnregisteredMailingList': ({ sandbox, body }) => {
    // Normalized first, so that the address checked is exactly the one used.
    const address = normalizeEmail(body.text('emailAddress'));
    requireEmail(address);
    sandbox.send(address, 'You will hear from the community by e-mail.');
  },
};
