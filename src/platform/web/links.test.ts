import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';

import { canOpenLink, getFinalURL, getInitialLink, onLink, openLink } from './links';

afterEach(() => jest.restoreAllMocks());

it('returns the URL after all redirects, and sends no credentials', async () => {
  const target = `${settings.productionURL}api/time?token=abc`;
  const { link: innerLink } = await sandbox.post<{ link: string }>('/links', { code: 'inner', target });
  const { link: outerLink } = await sandbox.post<{ link: string }>('/links', { code: 'outer', target: innerLink });
  await sandbox.delete('/calls');

  expect(await getFinalURL(outerLink)).toBe(target);
  const requests = await sandbox.get('/calls');
  const expectedPaths = ['/outer', '/inner', '/api/time'];
  expect(requests).toEqual(expectedPaths.map((path) => expect.objectContaining({ method: 'HEAD', path })));
  expect(JSON.stringify(requests)).not.toContain('authorization');
  await expect(getFinalURL(`${settings.shortLinkURL}unknown`)).rejects.toThrow();
});

it('returns the link that started the app once, and reports links that open the running app', async () => {
  expect(await getInitialLink()).toBeNull();
  history.replaceState(null, '', '?link=https%3A%2F%2Fgo.example%2Fabc%3Ftoken%3D1');
  expect(await getInitialLink()).toBe('https://go.example/abc?token=1');
  expect(location.search).toBe('');
  expect(await getInitialLink()).toBeNull();

  const handleLink = jest.fn();
  const removeListener = onLink(handleLink);
  await sandbox.post('/push/link', { address: 'https://go.example/later' });
  await waitFor(() => expect(handleLink).toHaveBeenCalledWith('https://go.example/later'));
  removeListener();
});

it('opens web pages in a tab without access to the app, and rejects unsupported URLs', async () => {
  const openWindow = jest.spyOn(window, 'open').mockReturnValue(null);
  await openLink('https://example.org/');
  expect(openWindow).toHaveBeenCalledWith('https://example.org/', '_blank', 'noopener');

  for (const url of ['market://details?id=1', 'javascript:alert(1)', 'https//example.org']) {
    expect(await canOpenLink(url)).toBe(false);
    await expect(openLink(url)).rejects.toThrow();
  }
  expect(await canOpenLink('tel:+639170000000')).toBe(true);
  expect(openWindow).toHaveBeenCalledTimes(1);
});
