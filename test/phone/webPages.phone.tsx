import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import type { WebViewParams } from '@/modules/modals/webView/types';

import { longTimeout, openApp } from './phoneApp';

async function openWebView(params: WebViewParams) {
  navigationRef.navigate('Modal__WebView', params);
  return waitFor(() => {
    // The web view's package passes the page to the native view as `newSource`.
    const [webView] = screen.container.queryAll(({ props }) => props.newSource);
    if (!webView) throw new Error('The app shows no web page.');
    return webView;
  }, longTimeout);
}

it('sends the video player the app’s website as the referrer, and closes with an error if the video can’t load', async () => {
  await openApp();
  const url = 'https://videos.example/embed/1';
  const webView = await openWebView({ __modifierKey: 'WebViewModal/YoutubeEmbed', url });
  expect(webView.props.newSource).toEqual({ uri: url, headers: [{ name: 'Referer', value: settings.publicSiteURL }] });

  const nativeEvent = { url, code: -2, description: 'net::ERR_CONNECTION_RESET' };
  await fireEvent(webView, 'loadingError', { nativeEvent, persist() {}, isDefaultPrevented: () => false });
  await screen.findByText(/The video could not be loaded/, {}, longTimeout);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('Modal__WebView'), longTimeout);
});
