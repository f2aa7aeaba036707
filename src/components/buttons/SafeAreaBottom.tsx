import { useContext } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useKeyboardHeight } from '@/platform/input/keyboard';

/** An empty view below which the phone's navigation bar lies. It has no height while the keyboard is open. */
export function SafeAreaBottom() {
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const isKeyboardOpen = useKeyboardHeight() > 0;
  return <View style={{ height: isKeyboardOpen ? 0 : bottomInset }} />;
}
