import { navigationRef } from '@/core/navigation/references';

import { interceptBackButton } from './backButton';

const handlers: (() => boolean)[] = [];

/**
 * Calls the handler when the user presses the Escape key or the browser's back button. If the handler returns true, the
 * app skips the older handlers and stays on its screen. Returns a function that removes the handler.
 */
export function onBackKey(handler: () => boolean): () => void {
  handlers.push(handler);
  // While there are handlers, the browser's history needs an extra entry. Otherwise, the back button leaves the app.
  backButton.addOrRemoveHistoryEntry();
  return () => {
    handlers.splice(handlers.lastIndexOf(handler), 1);
    backButton.addOrRemoveHistoryEntry();
  };
}

const canLeaveScreen = () => navigationRef.isReady() && navigationRef.canGoBack();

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
navigationRef.addListener('state', backButton.addOrRemoveHistoryEntry);

// React Native's modals close on "keyup" and stop the event. With "keydown", the same press of Escape would also go
// back in the app.
window.addEventListener('keyup', (event) => {
  if (event.key === 'Escape' && !event.isComposing) goBack();
});
