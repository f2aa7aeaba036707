import { useSyncExternalStore } from 'react';

import { isKeyboardShown, onKeyboardChange } from '@/platform/input/keyboard';

export const useKeyboardShown = (): boolean => useSyncExternalStore(onKeyboardChange, isKeyboardShown);
