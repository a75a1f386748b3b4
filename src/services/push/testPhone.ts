/*
 * Simulates the push platform in memory. Listeners are kept in sets, `deliver` and `renewToken`
 * call them synchronously, and the remaining platform methods return fixed values or do nothing.
 */
import type { PushEnvelope, PushPlatform } from '@/platform/push';

/** Push platform for tests, which can simulate incoming pushes and new tokens. */
export function createTestPhone() {
  const pushListeners = new Set<(push: PushEnvelope) => void>();
  const tokenListeners = new Set<(token: string) => void>();
  // Read at each call, so a test can change these fields at any time.
  const phone = { isPermitted: false, initial: null as PushEnvelope | null };

  const platform: PushPlatform = {
    isSupported: true,
    getToken: async () => 'token',
    getApnsToken: async () => 'apns',
    forgetToken: async () => {},
    onNewToken(listener) {
      tokenListeners.add(listener);
      return () => void tokenListeners.delete(listener);
    },
    isPermitted: async () => phone.isPermitted,
    // Shows no dialog: the answer is whatever the test has set.
    requestPermission: async () => phone.isPermitted,
    onPush(listener) {
      pushListeners.add(listener);
      return () => void pushListeners.delete(listener);
    },
    getInitialPush: async () => phone.initial,
    createChannel: async () => {},
    setBadgeCount: async () => {},
    clearNotifications: async () => {},
  };
  // `Object.assign` extends `phone` itself. A copy would break the link: setting `isPermitted` on
  // it wouldn't change what `platform` returns.
  return Object.assign(phone, {
    platform,
    deliver: (push: PushEnvelope) => pushListeners.forEach((listener) => listener(push)),
    renewToken: (token: string) => tokenListeners.forEach((listener) => listener(token)),
  });
}
