import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { SnackbarBodyProps } from './types';

type Props = {
  /** Makes this a named host, for messages with this `target`. Without it the host takes messages without a target. */
  id?: string;
  root?: boolean;
  position?: 'top' | 'bottom';
  pointerEvents?: 'auto' | 'none';
  component?: ComponentType<SnackbarBodyProps>;
  /** Takes over what the previous nameless host is showing. */
  willConsumeExisting?: boolean;
  snackbarContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A place where messages show, just above or below its children. */
export function SnackbarConsumer({ children }: Props) {
  return children;
}
