/*
 * Checks how texted codes are entered: `withText` edits the six boxes, `findCode` searches a text,
 * and the key collector tells autofill from typing by the time between keys. That last test
 * replaces `Date.now`, so no real time has to pass.
 */
import { createKeyCollector } from './createKeyCollector';
import { findCode, withText } from './textedCode';

const keys = (text: string) => Array.from(text);
/**
 * Pads with spaces, then trims them to empty boxes: "12" becomes "1", "2" and four empty strings.
 */
const boxes = (text: string) => Array.from(text.padEnd(6), (digit) => digit.trim());

test.each([
  ['a digit', '12', 2, '3', '123'],
  ['a digit in the place of another', '123', 1, '29', '193'],
  ['the same digit again', '123', 1, '22', '123'],
  ['a deleted digit', '123', 2, '', '12'],
  ['no digit', '12', 2, 'x', '12'],
  ['a pasted code', '', 0, '123456', '123456'],
  ['a code pasted into another box', '99', 4, '123 456', '123456'],
  ['a code pasted after a digit', '999999', 2, '9123456', '123456'],
  ['a code pasted before a digit', '999999', 2, '1234569', '123456'],
  ['some digits', '12', 2, '345', '12345'],
  ['a pasted phone number', '12', 2, '(206) 555-0143', '12'],
])('updates the boxes for %s', (_, before, position, text, after) => {
  expect(withText(boxes(before), position, text)).toEqual(boxes(after));
});

test.each([
  ['123456 is your verification code.', '123456'],
  ['Call +12065550143', undefined],
  ['1234567 isn’t the code, 654321 is', '654321'],
  ['It is 123 456', undefined],
])('finds the code in "%s"', (text, code) => {
  expect(findCode(text)).toBe(code);
});

test('distinguishes autofill from typing', () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(1000);
  // Each call gets a new collector, so no keys carry over. The clock moves on by `pause` before
  // each key, and 0 means that all keys arrive at the same moment.
  const type = (typed: string[], position: number, pause = 0) => {
    const collect = createKeyCollector();
    return typed.map((key) => {
      clock.mockReturnValue(Date.now() + pause);
      return collect(position, key);
    });
  };
  expect(type([' ', '123456'], 0)).toEqual([undefined, '123456']);
  expect(type([' ', ...keys('123456')], 3).at(-1)).toBe('123456');
  expect(type(keys('1234567'), 5, 300).filter(Boolean)).toEqual([]);
  // Without a pause, these keys still give no code, because a Backspace is among them.
  expect(type(['1', 'Backspace', ...keys('23456')], 0).filter(Boolean)).toEqual([]);
});
