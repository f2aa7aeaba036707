import { navigationRef } from '@/core/navigation/references';

import { followBackButton } from './backButton';

const handlers: (() => boolean)[] = [];

/**
 * Escape and the browser's back button stand in for the phone's back key. The handler that came last is asked first;
 * one that returns true has used the key. What nobody uses goes back one screen, as on a phone.
 */
export function onBackKey(handler: () => boolean): () => void {
  handlers.push(handler);
  backButton.check();
  return () => {
    handlers.splice(handlers.lastIndexOf(handler), 1);
    backButton.check();
  };
}

const canGoBack = () => navigationRef.isReady() && navigationRef.canGoBack();

/** False when there was nothing to leave. */
function pressBackKey(): boolean {
  if ([...handlers].reverse().some((handler) => handler())) return true;
  if (!canGoBack()) return false;
  navigationRef.goBack();
  return true;
}

const backButton = followBackButton(pressBackKey, () => handlers.length > 0 || canGoBack());
navigationRef.addListener('state', backButton.check);

// On key up, like the modals of React Native for the web, which keep their own Escape from getting here.
window.addEventListener('keyup', (event) => {
  if (event.key === 'Escape' && !event.isComposing) pressBackKey();
});
