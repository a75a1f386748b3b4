import { OauthProvider } from '../../model';
import { getPlatform } from '../../platform';
import { send, type EventProperties, type SendOptions, type WebEvent } from './webAnalytics';

/** Sends an event under the host's own category. Without an action of its own it has that of its name. */
export async function report(
  { action, ...event }: Partial<WebEvent> & Pick<WebEvent, 'name'>,
  properties?: EventProperties,
  options?: SendOptions,
): Promise<void> {
  const { analytics } = await getPlatform().getConfig();
  const category = analytics?.googleAnalytics?.defaultCategory;
  await send({ category, ...event, action: action ?? event.name }, properties, options);
}

/** How analytics calls the way into an account. */
export const methodOf = (provider: string): string =>
  provider === OauthProvider.QUORVANE_PROVIDER ? 'email' : provider;
