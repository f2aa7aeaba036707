/** For a field that Enter sends: what was refused is then mended at once. */
export const submitOnEnterProps = { blurOnSubmit: false };

/** A browser doesn't speak of the keyboard, but on a phone the page gets lower by at least this while it is shown. */
const smallestKeyboard = 150;

let whole = { width: 0, height: 0 };
let isShown: boolean | undefined;

/** Asking for the page's height has the browser lay it out, so that is done once, and then only when it changes. */
export function isKeyboardShown(): boolean {
  if (isShown === undefined) {
    isShown = isPageLower();
    window.visualViewport?.addEventListener('resize', () => {
      isShown = isPageLower();
    });
  }
  return isShown;
}

function isPageLower(): boolean {
  const { innerWidth: width, innerHeight, visualViewport: visible, navigator } = window;
  const height = visible ? visible.height * visible.scale : innerHeight;
  if (width !== whole.width || height > whole.height) whole = { width, height };
  return navigator.maxTouchPoints > 0 && whole.height - height > smallestKeyboard;
}

/** Tells when the phone's keyboard comes and goes. */
export function onKeyboardChange(listener: (shown: boolean) => void): () => void {
  let shown = isKeyboardShown();
  const check = () => {
    if (isKeyboardShown() === shown) return;
    shown = !shown;
    listener(shown);
  };
  window.visualViewport?.addEventListener('resize', check);
  return () => window.visualViewport?.removeEventListener('resize', check);
}

/** The page itself gets lower. */
export const useKeyboardHeight = (): number => 0;
