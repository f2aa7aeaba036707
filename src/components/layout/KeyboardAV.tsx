import type { ComponentType } from 'react';
import { Platform, View, type ViewProps } from 'react-native';

import { useKeyboardHeight } from '@/platform/input/keyboard';

type KeyboardAVProps = ViewProps & {
  /** Stands in its place on Android. */
  customComponent?: ComponentType<ViewProps>;
};

const fill = { flex: 1 };

/**
 * Keeps its content clear of the keyboard, which covers the app on today's Android as it does on an iPhone. It reaches
 * down to the window's edge. React Native's own view would miss a keyboard that stays open from one screen to the next.
 */
export function KeyboardAV({ customComponent: Custom, style = fill, ...rest }: KeyboardAVProps) {
  const paddingBottom = useKeyboardHeight();
  if (Custom && Platform.OS !== 'ios') return <Custom style={style} {...rest} />;
  return <View style={[style, { paddingBottom }]} {...rest} />;
}
