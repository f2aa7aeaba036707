import type { StyleProp, ViewStyle } from 'react-native';

export type WebPageProps = {
  address: string;
  /** What a screen reader calls the page. */
  title: string;
  /** Gets what the page posts, as a record or a text; nothing from any other origin. */
  onMessage?: (message: unknown) => void;
  /** The page stands, or what stands in its place: a browser doesn't tell whether loading failed. */
  onLoad?: () => void;
  /** The page could not be loaded; only a phone tells. */
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
};
