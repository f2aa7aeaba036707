import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type WebPageRef = {
  goBack: () => void;
  goForward: () => void;
  reload: () => void;
  /**
   * Runs JavaScript in the page. In a browser, this only works in these cases:
   * - The page has the prop `html`.
   * - The page has the prop `script`, and its server allows cross-origin requests.
   */
  run: (code: string) => void;
};

export type WebPageProps = {
  ref?: Ref<WebPageRef>;
  /** Only http and https URLs load. */
  url: string;
  /** The URL of the site that embeds the page, which some pages require. Browsers send this URL automatically. */
  referrer?: string;
  /** HTML to show instead of the page at `url`. */
  html?: string;
  /** The name of the page for screen readers. */
  title: string;
  /**
   * JavaScript that runs in the page when it has loaded. The script sends messages with
   * `window.ReactNativeWebView.postMessage(text)`. In a browser, this only works if the page has the prop `html`,
   * or if its server allows cross-origin requests.
   */
  script?: string;
  /**
   * Decides whether the page is allowed to open a link. By default, only links to web pages open. In a browser, this
   * only works if the page has the prop `html`, or if it has a `script` and its server allows cross-origin requests.
   */
  shouldLoad?: (request: { url: string }) => boolean;
  /** Receives the messages of the page, with parsed JSON. Messages from other origins are ignored. */
  onMessage?: (message: unknown) => void;
  /**
   * Also accepts messages from pages that the user reaches from the first page. Such pages can belong to any site, so
   * use this only for messages that any site is allowed to send.
   */
  acceptsMessagesFromLaterPages?: boolean;
  /** Called when the page has loaded, and also after a failure. On phones, a failure also calls `onError`. */
  onLoad?: () => void;
  /** Called when the page has failed to load. Browsers never call this. */
  onError?: (failure: { nativeEvent: unknown }) => void;
  autoplay?: boolean;
  style?: StyleProp<ViewStyle>;
};
