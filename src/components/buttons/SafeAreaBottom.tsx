import { useContext } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useKeyboardHeight } from '@/platform/input/keyboard';

/** As high as the phone's own strip at the bottom of the screen, while the keyboard doesn't cover that. */
export function SafeAreaBottom() {
  const strip = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return <View style={{ height: useKeyboardHeight() ? 0 : strip }} />;
}
