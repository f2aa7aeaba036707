import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** What a caller says about one message. A body of its own gets every field, also fields that only it knows. */
export type SnackbarShowOptions = {
  message?: ReactNode;
  /** "success", "error" and "default" have a look; other types are drawn by a body of their own. */
  type?: string;
  /** The id of the host that is to show the message; without it the newest nameless host does. */
  target?: string;
  /** Shows the message at the newest nameless host while no host has the id in `target`. */
  fallbackToGeneric?: boolean;
  /** Lets the root host go on with the message when its own host closes. */
  fallbackToRoot?: boolean;
  /** Milliseconds on screen, 3000 by default. */
  visibilityTime?: number;
  /** Above ("top", the default) or below the host's line; a host's own position wins. */
  position?: 'top' | 'bottom';
  pointerEvents?: 'auto' | 'none';
  component?: ComponentType<SnackbarBodyProps>;
  containerStyle?: StyleProp<ViewStyle>;
  /** A message with the id of the one on screen takes its place without waiting. */
  instanceID?: string;
  /** Keeps a newly opened host from taking this message over. */
  willClearPrevious?: boolean;
  componentWillShow?: () => void;
  componentDidShow?: () => void;
  componentWillHide?: () => void;
  componentDidHide?: () => void;
  [own: string]: unknown;
};

export type SnackbarBodyProps = SnackbarShowOptions & { children?: ReactNode };
