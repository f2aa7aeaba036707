import { checkSettings, type Settings } from './settings';

const given = globalThis.tessalineSettings as Settings;

it.each([
  ['https://api.example.org', 'https://api.example.org/'],
  ['http://api.localhost:4100/', 'http://api.localhost:4100/'],
  ['https://example.org/app', 'https://example.org/app/'],
])('takes the web address %s', (address, taken) => {
  expect(checkSettings({ ...given, filesURL: address }).filesURL).toBe(taken);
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
])('names the setting whose web address is %s', (address) => {
  const failure = `The setting filesURL is no web address: "${address}".`;
  expect(() => checkSettings({ ...given, filesURL: address })).toThrow(failure);
});

it('names the setting that is missing', () => {
  expect(() => checkSettings({ ...given, paymentKey: '' })).toThrow('The setting paymentKey is missing.');
});
