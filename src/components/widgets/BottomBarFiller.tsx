import { createContext } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

/** The height of the bottom tab bar, once it is measured. */
export const BottomBarSharedValueContext = createContext<SharedValue<number> | undefined>(undefined);

/** Keeps the end of a scrolling page clear of the bottom tab bar. */
export function BottomBarFiller({ style }: { style?: StyleProp<ViewStyle> }) {
  return <View style={style} />;
}
