import { StyleSheet } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';

import type { WebPageProps } from './WebPage.types';

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();

/** A web page inside a screen. */
export function WebPage({ address, title, onMessage, onLoad, onError, style }: WebPageProps) {
  const take = ({ nativeEvent: { url, data } }: WebViewMessageEvent) => {
    if (originOf(url) === originOf(address)) onMessage?.(read(data));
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

/** A web view only carries texts. */
function read(data: string): unknown {
  try {
    return JSON.parse(data);
  } catch {
    return data;
  }
}

const styles = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });
