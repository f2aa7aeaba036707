import { type ReactNode, useEffect } from 'react';

import { isStalePress } from './stalePress';

export { ignorePressesForPreviousScreen } from './stalePress';

/** Cancels a click that was meant for the previous screen, such as the second click of a double click. */
function cancelStaleClick(click: PointerEvent) {
  const { clientX: x, clientY: y, timeStamp: time, detail: clickCount } = click;
  const isTouch = click.pointerType === 'touch';
  // Browsers don't count slow double taps. So for touches, `isStalePress` has to detect a double tap itself.
  const isDoubleClick = isTouch ? undefined : clickCount > 1;
  if (!isStalePress({ x, y, time, isDoubleClick })) return;
  click.stopPropagation();
  click.preventDefault();
}

/** Ignores presses on a new screen that were meant for the previous one, such as the second press of a double press. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  useEffect(() => {
    window.addEventListener('click', cancelStaleClick, true);
    return () => window.removeEventListener('click', cancelStaleClick, true);
  }, []);
  return children;
}
