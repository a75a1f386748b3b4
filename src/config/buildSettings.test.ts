/*
 * Checks that unusable settings stop a release build with an error that names the variable but
 * doesn't reveal a key.
 */
import { checkSettings } from './buildSettings';
import { sandboxEnvironment } from './deployment';

// In the last case, the empty base URL makes `kindrelWebUrl` "/site", which is present but not an
// absolute URL.
test.each([
  ['invalid JSON, without quoting a key', '{"apiKey": s3cret}', 'is not valid JSON'],
  ['missing settings', '{"algolia": {"apiKey": "s3cret"}}', 'lacks algolia.appId, '],
  ['an invalid web site URL', JSON.stringify(sandboxEnvironment('')), /kindrelWebUrl$/],
])('rejects %s', (_, settings, problem) => {
  jest.replaceProperty(process, 'env', { NODE_ENV: 'test', EXPO_PUBLIC_PROD_SETTINGS: settings });
  const check = () => checkSettings(true);
  expect(check).toThrow(/^EXPO_PUBLIC_PROD_SETTINGS /);
  expect(check).toThrow(problem);
  expect(check).not.toThrow('s3cret');
});
