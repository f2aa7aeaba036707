import { type RefObject, useEffect } from 'react';

import { onKeyboard } from '@/platform/input/keyboard';

/** Leaves a field as the keyboard closes. By itself it would keep the focus, as after Android's back key. */
export function useBlurWithKeyboard(field: RefObject<{ blur(): void } | null>): void {
  useEffect(() => onKeyboard((isShown) => !isShown && field.current?.blur()), [field]);
}
