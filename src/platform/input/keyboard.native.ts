import { Keyboard } from 'react-native';

/** A phone puts its keyboard away. */
export const sentByEnter = {};

export const isKeyboardShown = (): boolean => Keyboard.isVisible();

export function onKeyboard(listener: (shown: boolean) => void): () => void {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', () => listener(true)),
    Keyboard.addListener('keyboardDidHide', () => listener(false)),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}
