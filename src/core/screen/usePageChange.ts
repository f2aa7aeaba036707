import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

import { notifyScreenChange } from '@/platform/input/DoubleTapGuard';
import { focusOnPage } from '@/platform/input/focus';

/**
 * Another page of a screen counts as another screen: keyboard and screen reader go on from its top, and the second half
 * of the double press that brought it does nothing.
 */
export function usePageChange(page: unknown) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const shown = useRef(page);
  useLayoutEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    notifyScreenChange();
    const frame = requestAnimationFrame(() => focusOnPage(view.current));
    return () => cancelAnimationFrame(frame);
  }, [page]);
  return view;
}
