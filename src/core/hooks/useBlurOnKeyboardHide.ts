import { type RefObject, useEffect } from 'react';

import { onKeyboardChange } from '@/platform/input/keyboard';

/** Blurs a text field when the keyboard closes. Without this, the field would stay focused after Android's back key. */
export function useBlurOnKeyboardHide(fieldRef: RefObject<{ blur(): void } | null>): void {
  useEffect(
    () =>
      onKeyboardChange((isShown) => {
        if (!isShown) fieldRef.current?.blur();
      }),
    [fieldRef],
  );
}
