/*
 * Checks how `checkSettings` normalises base URLs and reports bad values. Each test changes one
 * setting of a valid set, so an error can only come from that setting.
 */
import { checkSettings, type Settings } from './settings';

const validSettings = globalThis.tessalineSettings as Settings;

it.each([
  ['https://api.example.org', 'https://api.example.org/'],
  ['http://api.localhost:4100/', 'http://api.localhost:4100/'],
  ['https://example.org/app', 'https://example.org/app/'],
])('accepts the URL %s, and adds a missing slash', (url, expectedURL) => {
  expect(checkSettings({ ...validSettings, filesURL: url }).filesURL).toBe(expectedURL);
});

it.each([
  'example.org',
  'ftp://example.org',
  'https://',
  'https://[',
  'https://exa mple.org',
  'https://example.org:99999/',
  'https://example.org/?a=1',
  'https://example.org/#top',
])('names the setting with the invalid URL %s', (url) => {
  const expectedMessage = `The setting filesURL is no web address: "${url}".`;
  expect(() => checkSettings({ ...validSettings, filesURL: url })).toThrow(expectedMessage);
});

// An empty text counts as missing, just like undefined.
it('names a missing setting', () => {
  expect(() => checkSettings({ ...validSettings, paymentKey: '' })).toThrow('The setting paymentKey is missing.');
});
