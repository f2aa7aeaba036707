import { Linking } from 'react-native';

import { canOpenLink, openLink } from '@/platform/web/links';

const openURL = jest.mocked(Linking.openURL);
const page = 'https://pay.example/?id=1';
const link = `intent://pay?id=1#Intent;scheme=gcash;package=x;S.browser_fallback_url=${encodeURIComponent(page)};end`;

beforeEach(() => void openURL.mockClear());

it.each([
  [link, 'gcash://pay?id=1'],
  [link.replace('gcash', 'file'), page],
  ['gcash://pay', 'gcash://pay'],
  ['market://details?id=x', 'market://details?id=x'],
])('%s opens as %s', async (address, opened) => {
  expect(await canOpenLink(address.toLowerCase())).toBe(true);
  await openLink(address);
  expect(openURL.mock.calls).toEqual([[opened]]);
});

it('opens the page in place of an app that the phone doesn’t have, and fails without one', async () => {
  openURL.mockRejectedValueOnce(new Error('No Activity found'));
  await openLink(link);
  expect(openURL).toHaveBeenLastCalledWith(page);

  for (const address of ['intent://x#Intent;end', 'intent:#Intent;S.browser_fallback_url=javascript%3Ax;end']) {
    expect(await canOpenLink(address)).toBe(false);
    await expect(openLink(address)).rejects.toThrow();
  }
});
