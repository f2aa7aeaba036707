import { type Insets, View } from 'react-native';

import type { TouchAreaProps } from './TouchArea.types';

/** A browser knows no hitSlop: an unseen child carries the touchable's reach over its edges. */
export function TouchArea({ slop }: TouchAreaProps) {
  if (!slop) return null;
  const {
    top = 0,
    bottom = 0,
    left = 0,
    right = 0,
  }: Insets = typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : slop;
  return <View style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }} />;
}
