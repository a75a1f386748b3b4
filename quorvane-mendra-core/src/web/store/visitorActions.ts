import {
  ALERT_TITLE_EMAIL,
  ALERT_TITLE_TESTIMONIALS,
  BUTTON_TEXT_ALTERNATE,
  BUTTON_TEXT_DEFAULT,
} from '../../errors/texts';
import {
  getAppDownloadLink,
  getUserTestimonialsForApp,
  unregisteredEmailSubscription,
} from '../../services';
import type { ActionOf } from './actions';
import { appCode, attempt, sorry } from './attempt';

const NO_TESTIMONIALS =
  "Don't worry, folks are still talking about us –\u00a0we just can't seem to load their kind words, right now.";
export const loadUserTestimonials = (): Promise<ActionOf<'LOAD_USER_TESTIMONIAL'> | undefined> =>
  attempt(
    {
      log: `${NO_TESTIMONIALS} - `,
      alert: [ALERT_TITLE_TESTIMONIALS, NO_TESTIMONIALS, BUTTON_TEXT_DEFAULT],
    },
    async () => {
      const { items } = await getUserTestimonialsForApp(await appCode());
      return { type: 'LOAD_USER_TESTIMONIAL', userTestimonials: items ?? [] };
    },
  );

const NO_SMS =
  "We're unable to send your SMS text message at this time. Please doublecheck your phone number.";
export const sendAppDownloadSms = (countryDialingCode: string, phoneNumber: string) =>
  attempt({ log: `${NO_SMS} - `, alert: sorry(NO_SMS) }, async () =>
    getAppDownloadLink(countryDialingCode, phoneNumber, await appCode()),
  );

const NO_SUBSCRIPTION = 'Please doublecheck your email address and try again.';
export const subscribeToUnregisteredEmailList = async (
  emailAddress: string,
  source: string,
  identifiers: object,
): Promise<boolean> =>
  (await attempt(
    {
      log: `${NO_SUBSCRIPTION} - `,
      alert: [ALERT_TITLE_EMAIL, NO_SUBSCRIPTION, BUTTON_TEXT_ALTERNATE],
    },
    async () => {
      await unregisteredEmailSubscription(emailAddress, source, identifiers, await appCode());
      return true;
    },
  )) ?? false;
