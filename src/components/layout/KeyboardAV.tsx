import type { ComponentType } from 'react';
import { Platform, View, type ViewProps } from 'react-native';

import { useKeyboardHeight } from '@/platform/input/keyboard';

type KeyboardAVProps = ViewProps & {
  /** Replaces this view on all platforms except iOS. */
  customComponent?: ComponentType<ViewProps>;
};

const fillParent = { flex: 1 };

/**
 * Keeps its content above the keyboard, which covers the app on iOS and on current Android versions. This view must
 * reach down to the lower edge of the window. Don't use React Native's `KeyboardAvoidingView` instead: it doesn't
 * notice a keyboard that stays open when the screen changes.
 */
export function KeyboardAV({ customComponent: CustomView, style = fillParent, ...viewProps }: KeyboardAVProps) {
  const keyboardHeight = useKeyboardHeight();
  if (CustomView && Platform.OS !== 'ios') return <CustomView style={style} {...viewProps} />;
  return <View style={[style, { paddingBottom: keyboardHeight }]} {...viewProps} />;
}
