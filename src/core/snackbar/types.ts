import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A message and its options. A mounted `SnackbarConsumer` shows the message. */
export type SnackbarShowOptions = {
  message?: ReactNode;
  /**
   * Decides the background colour: "success", "error" or "default". A message with another type has no background,
   * unless its own `component` adds one.
   */
  type?: string;
  /**
   * The `id` of the `SnackbarConsumer` that shows the message. By default, the newest `SnackbarConsumer` without an
   * `id` shows the message.
   */
  target?: string;
  /** While the `target` isn't mounted, shows the message at the newest `SnackbarConsumer` without an `id`. */
  fallbackToGeneric?: boolean;
  /** If the screen with the message closes, shows the message at the root of the app. */
  fallbackToRoot?: boolean;
  /** How long the message is visible, in milliseconds. The default is 3000. */
  visibilityTime?: number;
  /**
   * Above ("top", the default) or below ("bottom") the children of the `SnackbarConsumer`. The `position` prop of the
   * `SnackbarConsumer` has priority.
   */
  position?: 'top' | 'bottom';
  /**
   * With "auto", the patient can press buttons and links in the message. With "none", the default, a press reaches the
   * content behind the message. The `pointerEvents` prop of the `SnackbarConsumer` has priority.
   */
  pointerEvents?: 'auto' | 'none';
  /** Replaces `SnackBar` for this message. Receives all fields of this object as props, including custom ones. */
  component?: ComponentType<SnackbarBodyProps>;
  containerStyle?: StyleProp<ViewStyle>;
  /** A message with the same `instanceID` as the visible message replaces it immediately, without a fade-out. */
  instanceID?: string;
  /** When a `SnackbarConsumer` with `willConsumeExisting` mounts, the message disappears instead of moving there. */
  willClearPrevious?: boolean;
  componentWillShow?: () => void;
  componentDidShow?: () => void;
  componentWillHide?: () => void;
  componentDidHide?: () => void;
  [customField: string]: unknown;
};

export type SnackbarBodyProps = SnackbarShowOptions & { children?: ReactNode };
