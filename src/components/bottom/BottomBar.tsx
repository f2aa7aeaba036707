import { View, type ViewProps, type ViewStyle } from 'react-native';

import { FadeGradient } from './FadeGradient';

/** The room that scroll content leaves free under a pinned bar. */
export const BottomBarHeight = 100;

const bar = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  paddingHorizontal: 15,
  paddingVertical: 20,
  zIndex: 6,
  pointerEvents: 'box-none',
} satisfies ViewStyle;
const pinned = { position: 'absolute', bottom: 0, left: 0, right: 0 } satisfies ViewStyle;

type BottomBarProps = ViewProps & {
  /** Takes its own place instead of lying over the content. */
  relative?: boolean;
};

export function BottomBar({ relative = false, style, children, ...rest }: BottomBarProps) {
  return (
    <View {...rest} style={[bar, !relative && pinned, style]}>
      <FadeGradient />
      {children}
    </View>
  );
}
