import { useContext } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** As high as the phone's own strip at the bottom of the screen. */
export function SafeAreaBottom() {
  return <View style={{ height: useContext(SafeAreaInsetsContext)?.bottom ?? 0 }} />;
}
