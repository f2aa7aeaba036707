/**
 * Props for a text field that is submitted with Enter. The field keeps the focus, so the user can correct a rejected
 * value immediately.
 */
export const submitOnEnterProps = { blurOnSubmit: false };

/**
 * In pixels. Browsers don't report whether the on-screen keyboard is open, but an open keyboard reduces the height of
 * the page by at least this value.
 */
const minKeyboardHeight = 150;

/** The size of the page while the keyboard is closed. */
let fullPageSize = { width: 0, height: 0 };
let isKeyboardOpen = false;
let isWatchingPageSize = false;

export function isKeyboardShown(): boolean {
  // Reading the page's height is slow, so read it only on the first call and after each resize.
  if (!isWatchingPageSize) {
    isWatchingPageSize = true;
    updateIsKeyboardOpen();
    window.visualViewport?.addEventListener('resize', updateIsKeyboardOpen);
  }
  return isKeyboardOpen;
}

function updateIsKeyboardOpen(): void {
  const { innerWidth: width, innerHeight, visualViewport, navigator } = window;
  const visibleHeight = visualViewport ? visualViewport.height * visualViewport.scale : innerHeight;
  const isPhoneTurned = width !== fullPageSize.width;
  const isLargestHeight = visibleHeight > fullPageSize.height;
  // The largest height is the height without the keyboard. Turning the phone changes this height.
  if (isPhoneTurned || isLargestHeight) fullPageSize = { width, height: visibleHeight };
  const coveredHeight = fullPageSize.height - visibleHeight;
  const hasTouchScreen = navigator.maxTouchPoints > 0;
  isKeyboardOpen = hasTouchScreen && coveredHeight > minKeyboardHeight;
}

/** Calls the listener when the on-screen keyboard opens or closes. Returns a function that removes the listener. */
export function onKeyboardChange(listener: (isOpen: boolean) => void): () => void {
  let wasOpen = isKeyboardShown();
  const handleResize = () => {
    const isOpen = isKeyboardShown();
    if (isOpen === wasOpen) return;
    wasOpen = isOpen;
    listener(isOpen);
  };
  window.visualViewport?.addEventListener('resize', handleResize);
  return () => window.visualViewport?.removeEventListener('resize', handleResize);
}

/** Always 0, because the browser makes the page smaller when the keyboard opens. */
export const useKeyboardHeight = (): number => 0;
