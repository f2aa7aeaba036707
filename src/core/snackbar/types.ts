import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A message and its options. A host is a `SnackbarConsumer`, a place where messages appear. */
export type SnackbarShowOptions = {
  message?: ReactNode;
  /** "success", "error" and "default" have a background colour. Other types need a `component`. */
  type?: string;
  /** The id of the host that shows the message. By default, the newest host without an id shows it. */
  target?: string;
  /** Shows the message at the newest host without an id while the `target` host is not open. */
  fallbackToGeneric?: boolean;
  /** Moves the message to the root host if its own host closes. */
  fallbackToRoot?: boolean;
  /** How long the message is visible, in milliseconds. The default is 3000. */
  visibilityTime?: number;
  /** Above ("top", the default) or below ("bottom") the host's children. The host's own `position` has priority. */
  position?: 'top' | 'bottom';
  pointerEvents?: 'auto' | 'none';
  /** Renders the message instead of `SnackBar`. Receives all fields of this object, including custom ones. */
  component?: ComponentType<SnackbarBodyProps>;
  containerStyle?: StyleProp<ViewStyle>;
  /** A message replaces the visible one immediately if both have the same `instanceID`. Otherwise it waits. */
  instanceID?: string;
  /** Removes the message, instead of moving it, when a host with `willConsumeExisting` opens. */
  willClearPrevious?: boolean;
  componentWillShow?: () => void;
  componentDidShow?: () => void;
  componentWillHide?: () => void;
  componentDidHide?: () => void;
  [customField: string]: unknown;
};

export type SnackbarBodyProps = SnackbarShowOptions & { children?: ReactNode };
