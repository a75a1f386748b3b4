import { OauthProvider } from '../../model';
import { getPlatform } from '../../platform';
import { send, type EventProperties, type SendOptions, type WebEvent } from './webAnalytics';

/** Sends an event with the host's default category. `action` defaults to the event's name. */
export async function report(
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
