import { createContext, useContext } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

/** The height of the bottom tab bar, which the tab bar sets after its layout. */
export const BottomBarSharedValueContext = createContext<Animated.Value | undefined>(undefined);

/** An empty view at the end of a scrollable page, so that the bottom tab bar doesn't cover the content. */
export function BottomBarFiller({ style }: { style?: StyleProp<ViewStyle> }) {
  const barHeight = useContext(BottomBarSharedValueContext) ?? 0;
  return <Animated.View style={[style, { height: barHeight }]} />;
}
