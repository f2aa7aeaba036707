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
])('formats the amount %j as "%s"', (amount, expectedText) => {
  expect(formatMoney(amount)).toBe(expectedText);
});

it('formats an amount without a symbol', () => {
  expect(formatMoney(1234.5, '')).toBe('1,234.50');
});

it.each([
  [1530, '1530'],
  [549.5, '549.50'],
  [530.1 + 20.2, '550.30'],
])('formats %d without zero centavos as "%s"', (amount, expectedText) =>
  expect(formatShortPesos(amount)).toBe(expectedText),
);

it('escapes all special characters of regular expressions', () => {
  const specialText = 'a+b (c) [d] \\ $1.00?';
  expect(new RegExp(escapeRegExp(specialText)).exec(`x${specialText}y`)?.[0]).toBe(specialText);
});

it('converts names to title case', () => {
  expect(toTitleCase('  ana MARIE santos-cruz ÑIGO')).toBe('  Ana Marie Santos-cruz Ñigo');
});
