import type { ReactNode } from 'react';
import type { Insets } from 'react-native';

export type ButtonBodyProps = {
  hitSlop?: Insets | number | null;
  children?: ReactNode;
};
