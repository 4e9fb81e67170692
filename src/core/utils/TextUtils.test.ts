/*
 * Checks the text helpers: markup, links, letter folding, heights and squad names. Markup results
 * are parsed into a real element and judged by what the browser makes of them, not by their
 * characters. The name tests lean on a limit of 3 to 15 characters.
 */
import { expect, test } from 'vitest';
import { services } from '../../registries.ts';
import { TextUtils } from './TextUtils.ts';

function show(markup: string): HTMLElement {
  const element = document.createElement('p');
  element.innerHTML = markup;
  return element;
}

function getLinks(markup: string): string[][] {
  return Array.from(show(markup).querySelectorAll('a'), (link) => [link.getAttribute('href') ?? '', link.text]);
}

const attack = `<img src=x onerror="alert(1)"> & "quotes"`;

test('line breaks become markup, whatever else the text holds stays text', () => {
  // The five breaks are CR LF as one, CR, LF, a written backslash with n, and the arrow sign.
  const shown = show(TextUtils.nltobr(`a\r\nb\rc\nd\\ne↵${attack}`));
  expect(shown.querySelectorAll('br')).toHaveLength(5);
  expect(shown.querySelector('img')).toBeNull();
  expect(shown.textContent).toBe(`abcde${attack}`);
});

test('web addresses become links', () => {
  // Punctuation at the end of an address stays in the link's text but not in its target; an
  // address without a scheme gets http.
  expect(getLinks(TextUtils.convertTextWithLink('See https://a.example/x?a=1&b=2, www.b.example. or c.com/d'))).toEqual(
    [
      ['https://a.example/x?a=1&b=2', 'a.example/x?a=1&b=2,'],
      ['http://www.b.example', 'www.b.example.'],
      ['http://c.com/d', 'c.com/d'],
    ],
  );
  // The quotation mark must not close the href, or onclick would become an attribute.
  const hostile = show(TextUtils.convertTextWithLink(`${attack} www.a.com"onclick="alert(1)`));
  expect(hostile.querySelectorAll('a, img')).toHaveLength(1);
  expect(hostile.querySelector('a')?.getAttributeNames()).toEqual(['href', 'target', 'rel']);
});

test('a text that brings links keeps those to web pages, and no other markup', () => {
  const markup = `Win &amp; <b>read</b> <a href="https://a.example" onclick="alert(1)">this</a>${attack}
    <a href="javascript:alert(1)">that</a>`;
  // The link element in the text selects the branch that keeps links; the javascript one loses its
  // element, not its words.
  const result = TextUtils.convertTextWithLink(markup);
  expect(getLinks(result)).toEqual([['https://a.example', 'this']]);
  expect(show(result).querySelectorAll('*')).toHaveLength(1);
  expect(show(result).textContent).toMatch(/^Win & read this & "quotes"\s+that$/);
});

test('folds accented letters', () => {
  // Plain letters aren't touched, so the M stays large, while a folded Ø comes out small. ß has no
  // plain form and stays.
  expect(['Müller', 'Ø', 'ß', 'Ærø', 'Łódź', 'İrfan'].map((name) => TextUtils.stripSpecialCharacters(name))).toEqual([
    'Muller',
    'o',
    'ß',
    'aero',
    'lodz',
    'irfan',
  ]);
});

test('writes heights in feet and inches', () => {
  // Inches are rounded before they are split: 182.5 cm is 71.85, so 72, which gives 6' 0" and not
  // 5' 12".
  expect([180, 183, 182.5].map((height) => TextUtils.centimetersToFeet(height))).toEqual([`5' 11"`, `6' 0"`, `6' 0"`]);
});

const named = (...names: string[]) => names.map((name) => ({ name }));

// In the last case " 1" leaves 13 characters for the base; that name is taken too, so the number
// goes on to 2.
test.each([
  ['  My   Squad ', [], 'My Squad'],
  ['My Squad', ['My Squad'], 'My Squad 1'],
  ['A', [], 'A--'],
  ['A', ['A--'], 'A 1'],
  ['Fifteen letters', ['Fifteen letters', 'Fifteen lette 1'], 'Fifteen lette 2'],
])('names a squad "%s" when there are %j', (name, taken, result) => {
  expect(TextUtils.createSquadName(name, named(...taken))).toBe(result);
});

test('names a copy, also when the word for it fills the whole name', () => {
  const copy = (word: string, ...taken: string[]) => {
    // The stub takes the place of the shared service and is not put back.
    services.Localization = { localize: () => word } as unknown as typeof services.Localization;
    return TextUtils.createSquadNameCopy('Main', named(...taken));
  };
  expect(copy('Copy')).toBe('Copy Main');
  expect(copy('Copy', 'Copy Main')).toBe('Copy1 Main');
  // The word has 16 characters and is cut to 15; as that is taken, 14 of them and the 1 fill the
  // name, and "Main" falls off.
  expect(copy('*squad.name.copy', '*squad.name.cop')).toBe('*squad.name.co1');
});

test('a squad name has 3 to 15 characters once its blanks are clean', () => {
  const names = ['  ab  ', 'a  b', 'a'.repeat(15), 'a'.repeat(16)];
  expect(names.map((name) => TextUtils.isValidNameSquad(name))).toEqual([false, true, true, false]);
  // The blank at the end stays, as this method only drops characters and doesn't trim.
  expect(TextUtils.restrictSpecialCharacters('Zenit-2 <Ягода> é')).toBe('Zenit2 Ягода ');
});
