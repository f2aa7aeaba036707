import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';

import { parseBody } from '@/core/requests/parseBody';

import type { WebPageProps } from './WebPage.types';

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();

const isPage = ({ url }: { url: string }) => !!originOf(url) || /^about:/i.test(url);

// The web view would hand every other address to the system by itself, unasked.
const everyOrigin = ['*'];

/** A web page inside a screen. */
export function WebPage({ ref, address, html, script, shouldLoad = isPage, onMessage, ...page }: WebPageProps) {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload: () => view.current?.reload(),
    run: (code) => view.current?.injectJavaScript(`${code};true`),
  }));

  const take = ({ nativeEvent: { url, data } }: WebViewMessageEvent) => {
    // A web view only carries texts.
    if (page.hearsLaterPages || originOf(url) === originOf(address)) onMessage?.(parseBody(data));
  };
  const uri = originOf(address) ? address : 'about:blank';
  return (
    <WebView<object>
      ref={view}
      source={html ? { html, baseUrl: uri } : { uri, ...(page.referrer && { headers: { Referer: page.referrer } }) }}
      accessibilityLabel={page.title}
      injectedJavaScript={script && `${script};true`}
      originWhitelist={everyOrigin}
      onShouldStartLoadWithRequest={shouldLoad}
      setSupportMultipleWindows={false}
      domStorageEnabled
      scalesPageToFit={false}
      showsHorizontalScrollIndicator={false}
      mediaPlaybackRequiresUserAction={!page.autoplay}
      onMessage={take}
      onLoadEnd={page.onLoad}
      onError={page.onError}
      onHttpError={page.onError}
      style={[styles.clear, page.style]}
    />
  );
}

const styles = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });
