import { type ReactNode, useEffect } from 'react';

import { isStalePress } from './stalePress';

export { notifyScreenChange } from './stalePress';

function dropForeignClick(click: PointerEvent) {
  // The browser counts a mouse's clicks as its user has set it, but takes slow taps of a finger for single ones.
  const isDouble = click.pointerType === 'touch' ? undefined : click.detail > 1;
  if (!isStalePress({ x: click.clientX, y: click.clientY, time: click.timeStamp, isDouble })) return;
  click.stopPropagation();
  click.preventDefault();
}

/** Keeps from a new page what was meant for the one before: a press that waited for it, and half of a double one. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  useEffect(() => {
    window.addEventListener('click', dropForeignClick, true);
    return () => window.removeEventListener('click', dropForeignClick, true);
  }, []);
  return children;
}
