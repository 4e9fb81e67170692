/*
 * Checks the class and element helpers against a real document, with the stress on empty input,
 * live collections and nodes without a parent.
 */
import { expect, test } from 'vitest';
import { DOMKit } from './DOMKit.ts';

test('the first class decides how several are toggled', () => {
  const element = document.createElement('p');
  element.className = 'a c';
  DOMKit.toggleClass(element, 'a b');
  expect(element.className).toBe('c');
  // The element lacks "a" now, so both are added, though "c" stays.
  DOMKit.toggleClass(element, 'a b');
  DOMKit.toggleClass(element, 'b c', false);
  expect(element.className).toBe('a');
  // An empty text yields no names, so nothing is added.
  DOMKit.addClass(element, '');
  expect([element.className, DOMKit.hasClass(element, '')]).toEqual(['a', false]);
});

test('works on every element of a live collection', () => {
  document.body.innerHTML = '<i class="x"></i><i class="x"></i><i class="x"></i>';
  const collection = document.getElementsByClassName('x');
  DOMKit.addClass(collection, 'y');
  // The collection shrinks with each class removed; the helper walks a copy, so all three are
  // reached.
  DOMKit.removeClass(collection, 'x');
  expect(document.querySelectorAll('.y:not(.x)')).toHaveLength(3);
  DOMKit.remove(document.getElementsByClassName('y'));
  expect(document.body.childElementCount).toBe(0);
});

test('puts a node beside another, when that has a place', () => {
  const [first, second, third] = ['1', '2', '3'].map((text) => new Text(text)) as [Text, Text, Text];
  // The second node has no parent yet, so the call does nothing.
  DOMKit.insertAfter(third, second);
  expect(third.parentNode).toBeNull();
  document.body.append(second);
  DOMKit.insertAfter(third, second);
  DOMKit.insertBefore(first, second);
  expect(document.body.textContent).toBe('123');
});

test('knows whether a list declares a token', () => {
  expect(DOMKit.tokenListSupports(document.createElement('iframe').sandbox, 'allow-scripts')).toBe(true);
  // A class list declares no tokens and throws, which counts as false.
  expect(DOMKit.tokenListSupports(document.body.classList, 'allow-scripts')).toBe(false);
});
