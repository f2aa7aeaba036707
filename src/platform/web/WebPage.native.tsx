import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';

import { parseBody } from '@/core/requests/parseBody';

import type { WebPageProps } from './WebPage.types';

/** Returns undefined if the URL isn't an http or https URL. */
const getOrigin = (url: string) => /^https?:\/\/[^/?#]+/i.exec(url)?.[0].toLowerCase();

const isPageRequest = ({ url }: { url: string }) => !!getOrigin(url) || /^about:/i.test(url);

// If a URL's origin isn't in this list, the web view opens the URL in another app without calling `shouldLoad`.
const allOrigins = ['*'];

/** The web view requires that injected code returns a value, such as a boolean. */
const endWithTrue = (code: string) => `${code};true`;

export function WebPage({ ref, url, html, script, shouldLoad = isPageRequest, onMessage, ...props }: WebPageProps) {
  const webViewRef = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => ({
    goBack: () => webViewRef.current?.goBack(),
    goForward: () => webViewRef.current?.goForward(),
    reload: () => webViewRef.current?.reload(),
    run: (code) => webViewRef.current?.injectJavaScript(endWithTrue(code)),
  }));

  const handleMessage = ({ nativeEvent: { url: senderURL, data: messageText } }: WebViewMessageEvent) => {
    const isAllowedSender = props.acceptsMessagesFromLaterPages || getOrigin(senderURL) === getOrigin(url);
    if (isAllowedSender) onMessage?.(parseBody(messageText));
  };
  const pageURL = getOrigin(url) ? url : 'about:blank';
  return (
    <WebView<object>
      ref={webViewRef}
      source={createSource({ pageURL, html, referrer: props.referrer })}
      accessibilityLabel={props.title}
      injectedJavaScript={script && endWithTrue(script)}
      originWhitelist={allOrigins}
      onShouldStartLoadWithRequest={shouldLoad}
      setSupportMultipleWindows={false}
      domStorageEnabled
      scalesPageToFit={false}
      showsHorizontalScrollIndicator={false}
      mediaPlaybackRequiresUserAction={!props.autoplay}
      onMessage={handleMessage}
      onLoadEnd={props.onLoad}
      onError={props.onError}
      onHttpError={props.onError}
      style={[styles.webView, props.style]}
    />
  );
}

function createSource({ pageURL, html, referrer }: { pageURL: string; html?: string; referrer?: string }) {
  if (html) return { html, baseUrl: pageURL };
  if (referrer) return { uri: pageURL, headers: { Referer: referrer } };
  return { uri: pageURL };
}

const styles = StyleSheet.create({ webView: { backgroundColor: 'transparent' } });
