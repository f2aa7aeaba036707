import { type ReactNode, useEffect } from 'react';

import { isStalePress, type Press } from './stalePress';

export { ignoreStalePresses } from './stalePress';

function cancelStaleClick(click: PointerEvent) {
  const press: Press = { x: click.clientX, y: click.clientY, time: click.timeStamp };
  // `detail` counts the clicks of a double click. Browsers don't count slow double taps, so `isStalePress` detects
  // double taps itself.
  if (click.pointerType !== 'touch') press.isDoubleClick = click.detail > 1;
  if (!isStalePress(press)) return;
  click.stopPropagation();
  click.preventDefault();
}

/** Ignores presses on a new screen that were meant for the previous one, such as the second half of a double press. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  useEffect(() => {
    window.addEventListener('click', cancelStaleClick, true);
    return () => window.removeEventListener('click', cancelStaleClick, true);
  }, []);
  return children;
}
