import { navigationRef } from '@/core/navigation/references';

const handlers: (() => boolean)[] = [];

/**
 * Escape stands in for the phone's back key. The handler that came last is asked first; one that returns true has
 * used the key. What nobody uses goes back one screen, as on a phone.
 */
export function onBackKey(handler: () => boolean): () => void {
  handlers.push(handler);
  return () => {
    handlers.splice(handlers.lastIndexOf(handler), 1);
  };
}

// On key up, like the modals of React Native for the web, which keep their own Escape from getting here.
window.addEventListener('keyup', (event) => {
  if (event.key !== 'Escape' || event.isComposing) return;
  const used = [...handlers].reverse().some((handler) => handler());
  if (!used && navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
});
