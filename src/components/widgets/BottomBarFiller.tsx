import { createContext, useContext } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

/** The height of the bottom tab bar. The bar writes it by `setValue` once it is measured. */
export const BottomBarSharedValueContext = createContext<Animated.Value | undefined>(undefined);

/** Keeps the end of a scrolling page clear of the bottom tab bar. */
export function BottomBarFiller({ style }: { style?: StyleProp<ViewStyle> }) {
  const height = useContext(BottomBarSharedValueContext) ?? 0;
  return <Animated.View style={[style, { height }]} />;
}
