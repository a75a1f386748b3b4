import type { Call, Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import { phoneFrom } from '../account/phoneCodes';
import { normalEmail, requireEmail } from '../account/signIn';

/** For visitors who leave their phone number or email address. */
export const visitorEndpoints: Endpoints<Call> = {
  '/sms/requestAppDownloadSms': ({ sandbox, body, header }) => {
    const phone = phoneFrom(body);
    if (!phone?.countryDialingCode) throw new Refusal(400, 'Please enter your phone number.');
    const { countryDialingCode, phoneNumber } = phone;
    sandbox.send(`+${countryDialingCode}${phoneNumber}`, `The app: http://${header('host')}/site/`);
  },

  '/web/subscribeToUnregisteredMailingList': ({ sandbox, body }) => {
    const address = normalEmail(body.text('emailAddress'));
    requireEmail(address);
    sandbox.send(address, 'You will hear from the community by e-mail.');
  },
};
