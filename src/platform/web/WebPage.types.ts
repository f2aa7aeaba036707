import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type WebPageRef = {
  goBack: () => void;
  goForward: () => void;
  reload: () => void;
  /** Runs more code in a page that was given a `script`. */
  run: (script: string) => void;
};

export type WebPageProps = {
  ref?: Ref<WebPageRef>;
  /** Only http and https load. */
  address: string;
  /** The site that shows the page: some refuse to be shown without. A browser names the app's own by itself. */
  referrer?: string;
  /** The page's own text, shown in place of what the address gives. */
  html?: string;
  /** What a screen reader calls the page. */
  title: string;
  /**
   * Runs in the page once it has loaded, and answers by `window.ReactNativeWebView.postMessage(text)`. In a browser it
   * runs only in a page that its server lets the app read; any other is shown as it is.
   */
  script?: string;
  /** Asked before the page follows a link; without it only web addresses load. A browser asks only where a script runs. */
  shouldLoad?: (request: { url: string }) => boolean;
  /** Gets what the page posts, as a record or a text; nothing from any other origin. */
  onMessage?: (message: unknown) => void;
  /** Takes messages also from the pages to which this one leads. Only for messages that anybody may send. */
  hearsLaterPages?: boolean;
  /** The page stands, or what stands in its place: a browser doesn't tell whether loading failed. */
  onLoad?: () => void;
  /** The page could not be loaded; only a phone tells. */
  onError?: (failure: { nativeEvent: unknown }) => void;
  /** Sound and video may start without a touch. */
  autoplay?: boolean;
  style?: StyleProp<ViewStyle>;
};
