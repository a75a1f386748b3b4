/*
 * Checks what `QVErrorTracker.notify` hands to the mocked Datadog collector: the level, the
 * message and the attributes after private data has been removed. The redaction functions are
 * real, so these tests also pin down which texts may leave the device. The last test covers the
 * promise that reporting doesn't throw.
 */
import { datadog } from '@/platform/collector/datadog';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from './QVErrorTracker';

jest.mock('@/platform/collector/datadog', () => ({
  datadog: { log: jest.fn(), addError: jest.fn(), setUser: jest.fn(), initialize: jest.fn() },
}));

const { log, addError } = jest.mocked(datadog);
beforeEach(() => void jest.clearAllMocks());

const networkErrorMessage = constants.ERROR_NETWORK_REQUEST_FAILED;
/**
 * `toReport` then falls back to its fixed text instead of a stack.
 */
const errorWithoutStack = Object.assign(new Error('No'), { stack: undefined });

// Each row holds a title, the arguments of `notify`, the level and message expected in the log,
// and a subset of the expected attributes. Attributes from the context win over the generated
// ones, as the row with the custom message shows: `error` is "mine", but the logged message stays
// "No".
test.each<[string, Parameters<typeof QVErrorTracker.notify>, string, string, object]>([
  ['an error', [new Error('No')], 'error', 'No', { error: 'No', stack: expect.any(String) }],
  [
    'an error without a stack',
    [errorWithoutStack],
    'error',
    'No',
    { stack: 'No stack trace available' },
  ],
  ['a string', ['No', { id: 1 }, 'info'], 'info', 'No', { error: 'No', id: 1 }],
  ['an object', [{ code: 7 }, {}, 'debug'], 'debug', '{"code":7}', { error: '{"code":7}' }],
  ['null', [null, null], 'error', 'null', { error: 'null' }],
  [
    'an error with a custom message',
    [new Error('No'), { error: 'mine' }],
    'error',
    'No',
    { error: 'mine' },
  ],
  [
    'a network failure as a warning',
    [new Error(`x ${networkErrorMessage}`), {}, 'error'],
    'warn',
    `x ${networkErrorMessage}`,
    {},
  ],
  [
    'a network failure as a warning, not as info',
    [networkErrorMessage, {}, 'info'],
    'warn',
    networkErrorMessage,
    {},
  ],
  [
    'masked credentials',
    [{ accessToken: 'a1' }, { user: { password: 'b2', id: 3 } }],
    'error',
    '{"accessToken":"***"}',
    { user: { password: '***', id: 3 } },
  ],
  [
    'ids and states, but no texts or personal data of members',
    [
      new SyntaxError('Unexpected token, "My results are back" is not valid JSON'),
      {
        params: { userId: 'ann', messageId: '7', message: 'Help', tellUsMore: 'Please call' },
        user: { oauthId: 'ann@example.com', zipCode: '98101', diseaseTypeCode: 'vdr-iv' },
        failure: new Error('No passkey for ann@example.com or +1 (206) 555-0143'),
        url: 'https://example.com/thread/?id=7',
        notificationType: 'mention',
      },
    ],
    'error',
    'Unexpected token, “…” is not valid JSON',
    {
      stack: expect.stringMatching(/^(?![^]*results)/),
      params: { userId: 'ann', messageId: '7', message: '…', tellUsMore: '…' },
      user: { oauthId: '…', zipCode: '…', diseaseTypeCode: '…' },
      failure: 'No passkey for … or …',
      url: 'https://example.com/thread/',
      notificationType: 'mention',
    },
  ],
])('reports %s', (_, report, level, message, attributes) => {
  QVErrorTracker.notify(...report);
  expect(log.mock.calls).toEqual([[level, message, expect.objectContaining(attributes)]]);
  // Only reports at level "error" go to `addError` as well; the others are just logged.
  expect(addError).toHaveBeenCalledTimes(level === 'error' ? 1 : 0);
});

// Quoted text is kept only if a colon follows, as after a JSON field name, with or without a
// space. Escaped quotes don't end a quotation. The last two messages are cut off within a text and
// right after a backslash, and everything from the opening quote on is still removed.
test.each([
  ['{"detail":"my lump is back"}', '{"detail":“…”}'],
  ['400: {"detail" : "a \\"lump\\" again", "code":7}', '400: {"detail" : “…”, "code":7}'],
  ['{"code":7,"detail":"my lump i', '{"code":7,"detail":“…”'],
  ['{"code":7,"detail":"my \\', '{"code":7,"detail":“…”'],
])('removes quoted text from %s', (message, reported) => {
  QVErrorTracker.notify(new Error(message));
  expect(log.mock.lastCall?.[1]).toBe(reported);
});

test('doesn’t throw if a report fails', () => {
  const circular: Record<string, unknown> = {};
  // Plain `JSON.stringify` would throw on this object, but `redact` cuts it off at its maximum
  // depth first.
  circular.self = circular;
  // Applies to the first report only, whose exception `notify` must catch. The second one is
  // logged normally.
  log.mockImplementationOnce(() => {
    throw new Error('full');
  });
  expect(() => QVErrorTracker.notify(circular)).not.toThrow();
  expect(() => QVErrorTracker.notify(new Error('No'))).not.toThrow();
});
