import { OauthProvider } from '../../model';
import { getPlatform } from '../../platform';
import { send, type EventProperties, type SendOptions, type WebEvent } from './webAnalytics';

/** Sends an analytics event with the default category of the platform's settings. `action` defaults to the event's name. */
export async function trackEvent(
  { action, ...event }: Partial<WebEvent> & Pick<WebEvent, 'name'>,
  properties?: EventProperties,
  options?: SendOptions,
): Promise<void> {
  const { analytics } = await getPlatform().getConfig();
  const category = analytics?.googleAnalytics?.defaultCategory;
  await send({ category, ...event, action: action ?? event.name }, properties, options);
}

/** Returns the name of a sign-in method in analytics. */
export const getMethodName = (provider: string): string =>
  provider === OauthProvider.QUORVANE_PROVIDER ? 'email' : provider;
