/*
 * Serves requests that don't touch the member's account: loading testimonials, texting a download
 * link and subscribing an email address. Each runs in `attempt` with a log text and an alert, so a
 * failure is reported there and callers get undefined or false.
 */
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
import { getAppName, attempt, errorAlert } from './attempt';

const TESTIMONIALS_ERROR =
  "Don't worry, folks are still talking about us –\u00a0we just can't seem to load their kind words, right now.";
export const loadUserTestimonials = (): Promise<ActionOf<'LOAD_USER_TESTIMONIAL'> | undefined> =>
  attempt(
    {
      log: `${TESTIMONIALS_ERROR} - `,
      alert: [ALERT_TITLE_TESTIMONIALS, TESTIMONIALS_ERROR, BUTTON_TEXT_DEFAULT],
    },
    async () => {
      const { items } = await getUserTestimonialsForApp(await getAppName());
      // A response without `items` becomes an empty list, so the reducer still stores an array.
      return { type: 'LOAD_USER_TESTIMONIAL', userTestimonials: items ?? [] };
    },
  );

const SMS_ERROR =
  "We're unable to send your SMS text message at this time. Please doublecheck your phone number.";
/**
 * Resolves to the service's response and not to an action, so the store isn't involved.
 */
export const sendAppDownloadSms = (countryDialingCode: string, phoneNumber: string) =>
  attempt({ log: `${SMS_ERROR} - `, alert: errorAlert(SMS_ERROR) }, async () =>
    getAppDownloadLink(countryDialingCode, phoneNumber, await getAppName()),
  );

const SUBSCRIPTION_ERROR = 'Please doublecheck your email address and try again.';
/**
 * Gives true only once the subscription request has resolved. After a failure, `attempt` gives
 * undefined, which `??` turns into false.
 */
export const subscribeToUnregisteredEmailList = async (
  emailAddress: string,
  source: string,
  identifiers: object,
): Promise<boolean> =>
  (await attempt(
    {
      log: `${SUBSCRIPTION_ERROR} - `,
      alert: [ALERT_TITLE_EMAIL, SUBSCRIPTION_ERROR, BUTTON_TEXT_ALTERNATE], // the button says "You've got this!"
    },
    async () => {
      await unregisteredEmailSubscription(emailAddress, source, identifiers, await getAppName());
      return true;
    },
  )) ?? false;
