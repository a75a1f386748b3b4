import type { Locator, Page } from '@playwright/test';

/** Screens below the one in front stay in the page. */
const shown = (found: Locator) => found.filter({ visible: true });

export const button = (page: Page, name: string | RegExp) =>
  shown(page.getByRole('button', { name, exact: true }));
export const field = (page: Page, label: string) =>
  shown(page.getByRole('textbox', { name: label, exact: true }));

export const order = (page: Page, fault: object) =>
  page.request.post('/control/faults', { data: fault });

/** The newest text message or e-mail to somebody. */
export async function lastText(page: Page, to: string): Promise<string> {
  const sent: { to: string; text: string }[] = await (
    await page.request.get('/control/messages')
  ).json();
  return sent.findLast((message) => message.to === to)?.text ?? '';
}

/** A device that makes and uses passkeys. The function it gives lets the member agree, or refuse. */
export async function virtualAuthenticator(
  page: Page,
): Promise<(agrees: boolean) => Promise<void>> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('WebAuthn.enable');
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  return async (isUserVerified) => {
    await browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified });
  };
}
