import { type ReactNode, useEffect } from 'react';

let hasChanged = false;
let drawnAt = Number.NEGATIVE_INFINITY;

const noteTime = () => {
  drawnAt = performance.now();
};

/** Another screen, dialog or page of a form lies under the finger now. */
export function noteScreenChange(): void {
  hasChanged = true;
  noteTime();
  // A slow phone needs as long again until the change is seen.
  requestAnimationFrame(() => setTimeout(noteTime));
}

function dropForeignClick(click: MouseEvent) {
  // The browser counts the clicks that follow each other quickly in one place.
  const isSecond = click.detail > 1 && hasChanged;
  hasChanged = false;
  if (!isSecond && click.timeStamp >= drawnAt) return;
  click.stopPropagation();
  click.preventDefault();
}

/** Keeps from a new page what was meant for the one before: a press that waited for it, and half of a double one. */
export function SecondTapGuard({ children }: { children: ReactNode }) {
  useEffect(() => {
    window.addEventListener('click', dropForeignClick, true);
    return () => window.removeEventListener('click', dropForeignClick, true);
  }, []);
  return children;
}
