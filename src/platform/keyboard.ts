/** A browser doesn't speak of the keyboard, but on a phone the visible part of the page shrinks by at least this. */
const smallestKeyboard = 150;

export const isKeyboardShown = (): boolean =>
  window.innerHeight - (window.visualViewport?.height ?? window.innerHeight) > smallestKeyboard;

/** Tells when the phone's keyboard comes and goes. */
export function onKeyboard(listener: (shown: boolean) => void): () => void {
  let shown = isKeyboardShown();
  const check = () => {
    if (isKeyboardShown() === shown) return;
    shown = !shown;
    listener(shown);
  };
  window.visualViewport?.addEventListener('resize', check);
  return () => window.visualViewport?.removeEventListener('resize', check);
}
