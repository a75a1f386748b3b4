/*
 * Pins down the edge cases of small text helpers: blank strings, literal replacement, removal of
 * brackets and quotes, URL parameters, password rules and UUID formatting. Tables of inputs and
 * results cover the predicates and the credential removal, and separate tests cover the rest.
 */
import { toUuid } from './toUuid';
import { appendUrlParam } from './appendUrlParam';
import { removeSecretsInUploadUrl } from './imageUtils';
import { isValidPassword } from './isValidPassword';
import {
  isEmpty,
  removeFirstAndLastCharacters,
  removeFirstAndLastQuotes,
  replaceAll,
} from './stringUtils';

it.each([
  [undefined, true],
  [' \n', true],
  ['0', false],
])('isEmpty(%j) is %s', (text, expected) => expect(isEmpty(text)).toBe(expected));

// As a replacement string of String.replace, '$&' would insert the matched text. Here it must stay
// literal.
it('replaces literal strings, not patterns', () => {
  expect(replaceAll("a.b'c'", "'", '$&')).toBe('a.b$&c$&');
  expect(replaceAll('a.b.c', '.')).toBe('abc');
});

// The quote pattern is greedy, so it reaches the last quote. Its dot matches no line break, which
// leaves the final text unchanged.
it('removes brackets and quotes', () => {
  expect(removeFirstAndLastCharacters(' [word] ')).toBe('word');
  expect(removeFirstAndLastCharacters('ab')).toBe('');
  expect(removeFirstAndLastQuotes('say "a" or "b')).toBe('a" or ');
  expect(removeFirstAndLastQuotes('one "\nline"')).toBe('one "\nline"');
});

it('sets a query parameter once, and returns invalid URLs unchanged', () => {
  jest.spyOn(console, 'log').mockImplementation();
  expect(appendUrlParam('https://a.b/c?x=1&y=2&x=3#d', 'x', 'a b')).toBe(
    'https://a.b/c?x=a+b&y=2#d',
  );
  expect(appendUrlParam('a.b/c', 'x', '1')).toBe('a.b/c');
});

it.each([
  ['https://s3/f?AWSAccessKeyId=K&Signature=S', 'https://s3/f?Signature=S'],
  ['https://s3/f?Signature=S&x-amz-security-token=T', 'https://s3/f?Signature=S'],
  ['https://s3/f?AWSAccessKeyId=K&x-amz-security-token=T', 'https://s3/f'],
  ['', ''],
])('removes the credentials from "%s"', (url, expected) => {
  expect(removeSecretsInUploadUrl(url)).toBe(expected);
});

it.each([
  ['Password 1', true],
  ['Passw0rd!', false],
  ['Password11', false],
  ['password 1', false],
  ['PASSWORD 1', false],
  ['Password !', false],
])('isValidPassword(%s) is %s', (password, expected) => {
  expect(isValidPassword(password)).toBe(expected);
});

// Set bits show the masking: 0xff becomes 0x4f in byte 6 and 0xbf in byte 8. Zeros show the bits
// that are added: 0x40 and 0x80.
test('toUuid sets the version and the variant', () => {
  expect(toUuid(new Uint8Array(16).fill(0xff))).toBe('ffffffff-ffff-4fff-bfff-ffffffffffff');
  expect(toUuid(new Uint8Array(16))).toBe('00000000-0000-4000-8000-000000000000');
});
