import { type RefObject, useEffect } from 'react';

import { onKeyboardChange } from '@/platform/input/keyboard';

/**
 * Blurs a text field when the keyboard closes. Otherwise the field keeps the focus, for example after Android's back
 * key.
 */
export function useBlurOnKeyboardHide(fieldRef: RefObject<{ blur(): void } | null>): void {
  useEffect(
    () =>
      onKeyboardChange((isShown) => {
        if (!isShown) fieldRef.current?.blur();
      }),
    [fieldRef],
  );
}
