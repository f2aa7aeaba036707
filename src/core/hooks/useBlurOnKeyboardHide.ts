import { type RefObject, useEffect } from 'react';

import { onKeyboardChange } from '@/platform/input/keyboard';

/** Leaves a field as the keyboard closes. By itself it would keep the focus, as after Android's back key. */
export function useBlurOnKeyboardHide(field: RefObject<{ blur(): void } | null>): void {
  useEffect(() => onKeyboardChange((isShown) => !isShown && field.current?.blur()), [field]);
}
