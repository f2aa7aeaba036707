import { useSyncExternalStore } from 'react';

import { isKeyboardShown, onKeyboardChange } from '@/platform/input/keyboard';

/** Whether the phone's keyboard covers a part of the screen. */
export const useKeyboardShown = (): boolean => useSyncExternalStore(onKeyboardChange, isKeyboardShown);
