import { type ReactNode, useEffect } from 'react';

import { isStalePress } from './stalePress';

export { ignoreStalePresses } from './stalePress';

function cancelStaleClick(click: PointerEvent) {
  // For a mouse, `detail` is 2 for the second click of a double click. For touches, `detail` often stays 1, because
  // browsers only recognize fast double taps. So `isStalePress` has to recognize double taps itself.
  const isDoubleClick = click.pointerType === 'touch' ? undefined : click.detail > 1;
  const isStale = isStalePress({ x: click.clientX, y: click.clientY, time: click.timeStamp, isDoubleClick });
  if (!isStale) return;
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
