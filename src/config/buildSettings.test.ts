import { checkSettings } from './buildSettings';
import { sandboxEnvironment } from './deployment';

test.each([
  ['unreadable ones, without quoting a key', '{"apiKey": s3cret}', 'is not valid JSON'],
  ['incomplete ones', '{"algolia": {"apiKey": "s3cret"}}', 'lacks algolia.appId, '],
  ['a web site without a URL', JSON.stringify(sandboxEnvironment('')), /kindrelWebUrl$/],
])('a build stops with %s', (_, settings, problem) => {
  jest.replaceProperty(process, 'env', { NODE_ENV: 'test', EXPO_PUBLIC_PROD_SETTINGS: settings });
  const check = () => checkSettings(true);
  expect(check).toThrow(/^EXPO_PUBLIC_PROD_SETTINGS /);
  expect(check).toThrow(problem);
  expect(check).not.toThrow('s3cret');
});
