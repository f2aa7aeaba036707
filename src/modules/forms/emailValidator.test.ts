/*
 * Checks which addresses `emailValidator` accepts and rejects, and that a long text can't keep it
 * busy.
 */
import { emailValidator } from './emailValidator';

// In quotes, even another quote or an "@" is allowed. An IP number can have leading zeros, as in
// "001".
it.each([
  'ana@example.com',
  'Ana.Cruz+clinic@Mail.Example.PH',
  "o'neil_{x}|~`@example.co",
  'a[b]\\c@example.com',
  '"ana cruz"@example.com',
  '"a"b@c\\"@example.com',
  'ana@a-b.9.museum',
  'ana@example.ab-c',
  'ana@[192.168.001.255]',
  'ana@[1.2.3.tag-1:any\\ thing]',
])('accepts %s', (text) => expect(emailValidator(text)).toBe(true));

// The `%j` prints each text as JSON, so a line break or a space at the end stays visible in the
// test name. In the last text, the space lacks the backslash that the accepted one has.
it.each([
  '',
  'ana',
  'ana@example',
  'ana@example.c',
  'ana@example.com ',
  'ana cruz@example.com',
  '.ana@example.com',
  'ana.@example.com',
  'ana..cruz@example.com',
  'ana@cruz@example.com',
  'ana@-example.com',
  'ana@example-.com',
  'ana@example..com',
  'ana@example.a-b',
  'ana@exämple.com',
  'añа@example.com',
  '"ana\ncruz"@example.com',
  'ana@[1.2.3.256]',
  'ana@[1.2.3.tag:a b]',
])('rejects %j', (text) => expect(emailValidator(text)).toBe(false));

it('rejects a long text within half a second, even if it looks similar to an address', () => {
  const longTexts = [`ana@[1.2.3.a:${'\\'.repeat(5000)}`, `${'a'.repeat(5000)}@${'a'.repeat(5000)}`, 'a.'.repeat(5000)];
  const startTime = performance.now();
  for (const text of longTexts) expect(emailValidator(text)).toBe(false);
  expect(performance.now() - startTime).toBeLessThan(500);
});
