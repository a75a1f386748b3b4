import { datadog } from '@/platform/collector/datadog';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from './QVErrorTracker';

jest.mock('@/platform/collector/datadog', () => ({
  datadog: { log: jest.fn(), addError: jest.fn(), setUser: jest.fn(), initialize: jest.fn() },
}));

const { log, addError } = jest.mocked(datadog);
beforeEach(() => void jest.clearAllMocks());

const offline = constants.ERROR_NETWORK_REQUEST_FAILED;
const noStack = Object.assign(new Error('No'), { stack: undefined });

test.each<[string, Parameters<typeof QVErrorTracker.notify>, string, string, object]>([
  ['an error', [new Error('No')], 'error', 'No', { error: 'No', stack: expect.any(String) }],
  ['without a stack', [noStack], 'error', 'No', { stack: 'No stack trace available' }],
  ['a text', ['No', { id: 1 }, 'info'], 'info', 'No', { error: 'No', id: 1 }],
  ['a record', [{ code: 7 }, {}, 'debug'], 'debug', '{"code":7}', { error: '{"code":7}' }],
  ['nothing', [null, null], 'error', 'null', { error: 'null' }],
  ['own words', [new Error('No'), { error: 'mine' }], 'error', 'No', { error: 'mine' }],
  ['no connection', [new Error(`x ${offline}`), {}, 'error'], 'warn', `x ${offline}`, {}],
  ['no connection as info', [offline, {}, 'info'], 'warn', offline, {}],
  [
    'credentials',
    [{ accessToken: 'a1' }, { user: { password: 'b2', id: 3 } }],
    'error',
    '{"accessToken":"***"}',
    { user: { password: '***', id: 3 } },
  ],
  [
    'whom it concerns and what state it was in, but nothing that members wrote or are',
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
  expect(addError).toHaveBeenCalledTimes(level === 'error' ? 1 : 0);
});

test.each([
  ['{"detail":"my lump is back"}', '{"detail":“…”}'],
  ['400: {"detail" : "a \\"lump\\" again", "code":7}', '400: {"detail" : “…”, "code":7}'],
  ['{"code":7,"detail":"my lump i', '{"code":7,"detail":“…”'],
  ['{"code":7,"detail":"my \\', '{"code":7,"detail":“…”'],
])('what somebody wrote stays out of %s', (message, reported) => {
  QVErrorTracker.notify(new Error(message));
  expect(log.mock.lastCall?.[1]).toBe(reported);
});

test('a report that can’t be made doesn’t reach the caller', () => {
  const endless: Record<string, unknown> = {};
  endless.self = endless;
  log.mockImplementationOnce(() => {
    throw new Error('full');
  });
  expect(() => QVErrorTracker.notify(endless)).not.toThrow();
  expect(() => QVErrorTracker.notify(new Error('No'))).not.toThrow();
});
