import { BackHandler } from 'react-native';

/**
 * Calls the handler when the phone's back key is pressed. The latest handler is called first. A handler returns true if
 * it has handled the press. Returns a function that removes the handler.
 */
export function onBackKey(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}
