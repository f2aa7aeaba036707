import { navigationRef } from '@/core/navigation/references';

import { interceptBackButton } from './backButton';

const handlers: (() => boolean)[] = [];

/**
 * Calls the handler when the Escape key or the browser's back button is pressed, like the back key of a phone. The
 * latest handler is called first. A handler returns true if it has handled the press. If no handler returns true, the
 * app goes back one screen. Returns a function that removes the handler.
 */
export function onBackKey(handler: () => boolean): () => void {
  handlers.push(handler);
  // Without an extra entry in the browser's history, the back button would leave the app instead of calling a handler.
  backButton.updateHistory();
  return () => {
    handlers.splice(handlers.lastIndexOf(handler), 1);
    backButton.updateHistory();
  };
}

const canLeaveScreen = () => navigationRef.isReady() && navigationRef.canGoBack();

/** Returns false if there was nothing to go back from. */
function goBack(): boolean {
  const isHandled = [...handlers].reverse().some((handler) => handler());
  if (isHandled) return true;
  if (!canLeaveScreen()) return false;
  navigationRef.goBack();
  return true;
}

const backButton = interceptBackButton({
  onPress: goBack,
  canGoBack: () => handlers.length > 0 || canLeaveScreen(),
});
navigationRef.addListener('state', backButton.updateHistory);

// The modals of React Native for the web also use "keyup", and stop the event. With "keydown", Escape would close a
// modal and go back in the app at the same time.
window.addEventListener('keyup', (event) => {
  if (event.key === 'Escape' && !event.isComposing) goBack();
});
