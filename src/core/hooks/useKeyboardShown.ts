import { useSyncExternalStore } from 'react';

import { isKeyboardShown, onKeyboard } from '@/platform/input/keyboard';

/** Whether the phone's keyboard covers a part of the screen. */
export const useKeyboardShown = (): boolean => useSyncExternalStore(onKeyboard, isKeyboardShown);
