import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focusOnPage } from '@/platform/input/focus';

/** Whenever a screen shows another of its pages, keyboard and screen reader go on from the page's top. */
export function useFocusOnPage(page: unknown) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const shown = useRef(page);
  useEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    const frame = requestAnimationFrame(() => focusOnPage(view.current));
    return () => cancelAnimationFrame(frame);
  }, [page]);
  return view;
}
