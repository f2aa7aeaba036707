import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';

import { canOpenLink, getFinalURL, getInitialLink, onLink, openLink } from './links';

afterEach(() => jest.restoreAllMocks());

it('follows redirects to the final address, without credentials', async () => {
  const target = `${settings.productionURL}api/time?token=abc`;
  const { link: inner } = await control.post<{ link: string }>('/links', { code: 'inner', target });
  const { link } = await control.post<{ link: string }>('/links', { code: 'outer', target: inner });
  await control.delete('/calls');

  expect(await getFinalURL(link)).toBe(target);
  expect(await control.get('/calls')).toEqual(
    ['/outer', '/inner', '/api/time'].map((path) => expect.objectContaining({ method: 'HEAD', path })),
  );
  expect(JSON.stringify(await control.get('/calls'))).not.toContain('authorization');
  await expect(getFinalURL(`${settings.shortLinkURL}unknown`)).rejects.toThrow();
});

it('takes the link that started the app from the page, and later ones from the system', async () => {
  expect(await getInitialLink()).toBeNull();
  history.replaceState(null, '', '?link=https%3A%2F%2Fgo.example%2Fabc%3Ftoken%3D1');
  expect(await getInitialLink()).toBe('https://go.example/abc?token=1');
  expect([location.search, await getInitialLink()]).toEqual(['', null]);

  const heard = jest.fn();
  const stop = onLink(heard);
  await control.post('/push/link', { address: 'https://go.example/later' });
  await waitFor(() => expect(heard).toHaveBeenCalledWith('https://go.example/later'));
  stop();
});

it('opens pages in a tab that knows nothing of the app, and refuses what a browser can not open', async () => {
  const open = jest.spyOn(window, 'open').mockReturnValue(null);
  await openLink('https://example.org/');
  expect(open).toHaveBeenCalledWith('https://example.org/', '_blank', 'noopener');

  for (const address of ['market://details?id=1', 'javascript:alert(1)', 'https//example.org']) {
    expect(await canOpenLink(address)).toBe(false);
    await expect(openLink(address)).rejects.toThrow();
  }
  expect(await canOpenLink('tel:+639170000000')).toBe(true);
  expect(open).toHaveBeenCalledTimes(1);
});
