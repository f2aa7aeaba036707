import { navigationRef } from '@/core/navigation/references';

import { interceptBackButton } from './backButton';

const handlers: (() => boolean)[] = [];

/**
 * Calls the handler when the Escape key or the browser's back button is pressed. The latest handler comes first. If it
 * returns true, the other handlers aren't called. If no handler returns true, the app goes back one screen. Returns a
 * function that removes the handler.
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

/** Calls the handlers. If none returns true, goes back one screen. Returns false if the app can't go back. */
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

// React Native's modals also close on "keyup", and stop the event. With "keydown", Escape would close a modal and go
// back in the app.
window.addEventListener('keyup', (event) => {
  if (event.key === 'Escape' && !event.isComposing) goBack();
});
