import { Linking } from 'react-native';

import { canOpenLink, openLink } from '@/platform/web/links';

const openURL = jest.mocked(Linking.openURL);
const webPage = 'https://pay.example/?id=1';
const encodedWebPage = encodeURIComponent(webPage);
/** A link that opens an app, or a web page on phones without that app. */
const intentLink = `intent://pay?id=1#Intent;scheme=gcash;package=x;S.browser_fallback_url=${encodedWebPage};end`;

beforeEach(() => void openURL.mockClear());

it.each([
  [intentLink, 'gcash://pay?id=1'],
  [intentLink.replace('gcash', 'file'), webPage],
  ['gcash://pay', 'gcash://pay'],
  ['market://details?id=x', 'market://details?id=x'],
])('%s opens %s', async (link, openedURL) => {
  expect(await canOpenLink(link.toLowerCase())).toBe(true);
  await openLink(link);
  expect(openURL.mock.calls).toEqual([[openedURL]]);
});

it('opens the web page if the phone doesn’t have the app, and fails if the link has no valid web page', async () => {
  openURL.mockRejectedValueOnce(new Error('No Activity found'));
  await openLink(intentLink);
  expect(openURL).toHaveBeenLastCalledWith(webPage);

  for (const link of ['intent://x#Intent;end', 'intent:#Intent;S.browser_fallback_url=javascript%3Ax;end']) {
    expect(await canOpenLink(link)).toBe(false);
    await expect(openLink(link)).rejects.toThrow();
  }
});
