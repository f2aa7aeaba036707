import { formatMoney, formatShortPesos } from './money';
import { escapeRegExp, toTitleCase } from './text';

it.each([
  [1234.5, '₱1,234.50'],
  [0, '₱0.00'],
  [1000000, '₱1,000,000.00'],
  ['2500', '₱2,500.00'],
  [-1234, '₱-1,234.00'],
  [1.005, '₱1.00'],
  ['', ''],
  [null, ''],
  [undefined, ''],
  ['free', ''],
])('writes %j as "%s"', (amount, text) => {
  expect(formatMoney(amount)).toBe(text);
});

it('leaves the symbol out on demand', () => {
  expect(formatMoney(1234.5, '')).toBe('1,234.50');
});

it.each([
  [1530, '1530'],
  [549.5, '549.50'],
  [530.1 + 20.2, '550.30'],
])('writes %d shortly as "%s"', (amount, text) => expect(formatShortPesos(amount)).toBe(text));

it('finds typed text as it stands', () => {
  const typed = 'a+b (c) [d] \\ $1.00?';
  expect(new RegExp(escapeRegExp(typed)).exec(`x${typed}y`)?.[0]).toBe(typed);
});

it('writes names in title case', () => {
  expect(toTitleCase('  ana MARIE santos-cruz ÑIGO')).toBe('  Ana Marie Santos-cruz Ñigo');
});
