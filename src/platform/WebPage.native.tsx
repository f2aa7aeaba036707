import { StyleSheet } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';

import { readBody } from '@/core/requests/readBody';

import type { WebPageProps } from './WebPage.types';

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();

/** A web page inside a screen. */
export function WebPage({ address, title, onMessage, onLoad, onError, style }: WebPageProps) {
  const take = ({ nativeEvent: { url, data } }: WebViewMessageEvent) => {
    // A web view only carries texts.
    if (originOf(url) === originOf(address)) onMessage?.(readBody(data));
  };
  return (
    <WebView
      source={{ uri: address }}
      accessibilityLabel={title}
      onMessage={take}
      onLoad={onLoad}
      onError={onError}
      onHttpError={onError}
      style={[styles.clear, style]}
    />
  );
}

const styles = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });
