import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

import { ignorePressesForPreviousScreen } from '@/platform/input/DoubleTapGuard';
import { focusOnPage } from '@/platform/input/focus';

/**
 * Treats a new page within a screen like a new screen: the focus moves to the top of the page, and the second press of
 * a double press is ignored. Returns the ref for the view that contains the pages.
 */
export function usePageChange(pageKey: unknown) {
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  const previousPageKeyRef = useRef(pageKey);
  useLayoutEffect(() => {
    if (previousPageKeyRef.current === pageKey) return;
    previousPageKeyRef.current = pageKey;
    ignorePressesForPreviousScreen();
    const animationFrameId = requestAnimationFrame(() => focusOnPage(viewRef.current));
    return () => cancelAnimationFrame(animationFrameId);
  }, [pageKey]);
  return viewRef;
}
