import { useContext, useSyncExternalStore } from 'react';
import { Keyboard, Platform } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** A phone puts its keyboard away. */
export const submitOnEnterProps = {};

export const isKeyboardShown = (): boolean => Keyboard.isVisible();

export function onKeyboardChange(listener: (shown: boolean) => void): () => void {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', () => listener(true)),
    Keyboard.addListener('keyboardDidHide', () => listener(false)),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

const keyboardHeight = () => Keyboard.metrics()?.height;

/** How much of the window the keyboard covers, from the lower edge up. The window itself keeps its size. */
export function useKeyboardHeight(): number {
  const height = useSyncExternalStore(onKeyboardChange, keyboardHeight);
  const strip = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  if (height === undefined) return 0;
  // Android counts from the upper edge of the phone's own strip.
  return Platform.OS === 'android' ? height + strip : height;
}
