/*
 * Pins down that queries are written unencoded and without absent values, and that a picture is
 * told by the end of its address alone, in either case.
 */
import { expect, test } from 'vitest';
import { HttpUtils } from './HttpUtils.ts';

test.each([
  [{ a: 1, b: undefined, c: 'x y', d: null, e: false, f: [3, 4] }, '?a=1&c=x y&e=false&f=3,4'],
  [{ a: undefined }, ''],
  [undefined, ''],
])('writes %j as the query "%s"', (values, query) => {
  expect(HttpUtils.generateUrlParams(values)).toBe(query);
});

test.each([
  ['https://host/A.PNG', true],
  ['a.jpeg', true],
  ['a.png?v=2', false],
  ['apng', false],
  ['', false],
])('sees whether "%s" is a picture: %s', (url, isImage) => {
  expect(HttpUtils.urlHasImage(url)).toBe(isImage);
});
