import { useContext, useSyncExternalStore } from 'react';
import { Keyboard, Platform } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** Props for a text field that is submitted with Enter. Only browsers need such props. */
export const submitOnEnterProps = {};

export const isKeyboardShown = (): boolean => Keyboard.isVisible();

/** Calls the listener when the keyboard opens or closes. Returns a function that removes the listener. */
export function onKeyboardChange(listener: (isShown: boolean) => void): () => void {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', () => listener(true)),
    Keyboard.addListener('keyboardDidHide', () => listener(false)),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

const getKeyboardHeight = () => Keyboard.metrics()?.height;

/** Returns the height of the window's area that the keyboard covers. 0 if the keyboard is closed. */
export function useKeyboardHeight(): number {
  const keyboardHeight = useSyncExternalStore(onKeyboardChange, getKeyboardHeight);
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  if (keyboardHeight === undefined) return 0;
  // On Android, the reported height doesn't include the navigation bar at the bottom.
  return Platform.OS === 'android' ? keyboardHeight + bottomInset : keyboardHeight;
}
