import { BackHandler } from 'react-native';

/**
 * Calls the handler when the phone's back key is pressed. The latest handler comes first. If it returns true, the other
 * handlers aren't called. Returns a function that removes the handler.
 */
export function onBackKey(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}
