import { useContext } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useKeyboardHeight } from '@/platform/input/keyboard';

/**
 * Empty space as tall as the phone's navigation bar, so that the bar covers no content. Has no height while the
 * keyboard is open.
 */
export function SafeAreaBottom() {
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const isKeyboardOpen = useKeyboardHeight() > 0;
  return <View style={{ height: isKeyboardOpen ? 0 : bottomInset }} />;
}
