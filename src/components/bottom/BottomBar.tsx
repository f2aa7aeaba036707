import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import type { ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

/** The room that scroll content leaves free under a pinned bar. */
export const BottomBarHeight = 100;

const { brand } = Theme.Colors;
const fade = [`${brand.white}00`, brand.white] as const;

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

type BottomBarProps = Partial<LinearGradientProps> & {
  /** Takes its own place instead of lying over the content. */
  relative?: boolean;
};

export function BottomBar({ relative = false, style, colors = fade, ...rest }: BottomBarProps) {
  return <LinearGradient {...rest} colors={colors} style={[bar, !relative && pinned, style]} />;
}
