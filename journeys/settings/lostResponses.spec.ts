/*
 * Hands testLostResponses three settings actions to try with lost responses. In each, open
 * prepares the page, press sends the request, expectResult describes the screen afterwards, and
 * count derives from the sandbox whether the action took effect: 0 before, 1 after.
 */
import type { Page } from '@playwright/test';
import { testLostResponses } from '../testLostResponses';
import { expect } from '../fixtures';
import { signIn } from '../signIn';
import { button } from '../steps';
import { openSettings, toggle } from './steps';

const profileSwitch = 'Show your profile to other members';
const passkey = { credentialId: 'a', publicKey: '', counter: 0, osName: 'Android', created: 0 };

async function openSettingsPage(page: Page): Promise<void> {
  await signIn(page);
  await openSettings(page);
}

testLostResponses({
  'a settings switch': {
    request: { method: 'POST', path: '/core/native/userDeviceSetting' },
    async open(page) {
      await openSettingsPage(page);
      await expect(toggle(page, profileSwitch)).toBeChecked();
    },
    press: (page) => toggle(page, profileSwitch).click(),
    expectResult: (page) => expect(toggle(page, profileSwitch)).not.toBeChecked(),
    // The profile starts open, which gives 0. One flip gives 1, and a repeated flip would show as
    // 0 again.
    count: ({ sandbox }) => (sandbox.world.members.demo?.settings.openToCommunity ? 0 : 1),
  },
  'deleting a passkey': {
    request: { method: 'POST', path: '/core/shared/deletePasskey' },
    async open(page, { sandbox }) {
      // Copied, so that runs don't share one object through the constant.
      sandbox.world.members.demo?.passkeys.push({ ...passkey });
      await openSettingsPage(page);
      await button(page, /^Delete, /).click();
    },
    press: (page) => button(page, 'Delete').click(),
    async expectResult(page) {
      await expect(button(page, 'Create new passkey')).toBeVisible();
      await expect(button(page, /^Delete, /)).toHaveCount(0);
    },
    // One passkey gives 1 - 1 = 0 and none gives 1, so demo must have no others beforehand.
    count: ({ sandbox }) => 1 - (sandbox.world.members.demo?.passkeys.length ?? 0),
  },
  'deleting the account': {
    request: { method: 'POST', path: '/core/shared/deleteMyUser' },
    async open(page) {
      await openSettingsPage(page);
      await button(page, 'Delete Account').click();
    },
    press: (page) => button(page, 'OK').click(),
    expectResult: (page) => expect(button(page, 'Let’s Go!')).toBeVisible(),
    count: ({ sandbox }) => (sandbox.world.members.demo ? 0 : 1),
  },
});
