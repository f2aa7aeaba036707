import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import type { WebViewParams } from '@/modules/modals/webView/types';

import { longTimeout, openApp } from './onAPhone';

async function openPage(params: WebViewParams) {
  navigationRef.navigate('Modal__WebView', params);
  return waitFor(() => {
    const [view] = screen.container.queryAll(({ props }) => props.newSource);
    if (!view) throw new Error('No page yet.');
    return view;
  }, longTimeout);
}

it('tells a video’s player who shows it, and closes with a word when a page is lost', async () => {
  await openApp();
  const url = 'https://videos.example/embed/1';
  const video = await openPage({ __modifierKey: 'WebViewModal/YoutubeEmbed', url });
  expect(video.props.newSource).toEqual({ uri: url, headers: [{ name: 'Referer', value: settings.publicSiteURL }] });

  const failure = { nativeEvent: { url, code: -2, description: 'net::ERR_CONNECTION_RESET' } };
  await fireEvent(video, 'loadingError', { ...failure, persist() {}, isDefaultPrevented: () => false });
  await screen.findByText(/The video could not be loaded/, {}, longTimeout);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('Modal__WebView'), longTimeout);
});
