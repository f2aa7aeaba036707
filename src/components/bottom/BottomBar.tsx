import { View, type ViewProps, type ViewStyle } from 'react-native';

import { FadeGradient } from './FadeGradient';

/** Bottom padding for scrollable content, so that a `BottomBar` doesn't cover its end. */
export const BottomBarHeight = 100;

const barStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  paddingHorizontal: 15,
  paddingVertical: 20,
  zIndex: 6,
  pointerEvents: 'box-none',
} satisfies ViewStyle;
const floatingStyle = { position: 'absolute', bottom: 0, left: 0, right: 0 } satisfies ViewStyle;

type BottomBarProps = ViewProps & {
  /** Places the bar below the content. By default, the bar covers the end of the content. */
  relative?: boolean;
};

/** A row for buttons at the bottom of the screen. Its background is a gradient from transparent to white. */
export function BottomBar({ relative = false, style, children, ...viewProps }: BottomBarProps) {
  const isFloating = !relative;
  return (
    <View {...viewProps} style={[barStyle, isFloating && floatingStyle, style]}>
      <FadeGradient />
      {children}
    </View>
  );
}
