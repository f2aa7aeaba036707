import { type ReactNode, useEffect } from 'react';

let hasChanged = false;

/** Another screen, dialog or page of a form lies under the finger now. */
export function noteScreenChange(): void {
  hasChanged = true;
}

// The browser counts the clicks that follow each other quickly in one place.
function dropSecondClick(click: MouseEvent) {
  const isMeantForFormer = click.detail > 1 && hasChanged;
  hasChanged = false;
  if (!isMeantForFormer) return;
  click.stopPropagation();
  click.preventDefault();
}

/** Keeps the second half of a double tap from what the first half brought. */
export function SecondTapGuard({ children }: { children: ReactNode }) {
  useEffect(() => {
    window.addEventListener('click', dropSecondClick, true);
    return () => window.removeEventListener('click', dropSecondClick, true);
  }, []);
  return children;
}
