import { focusOnField } from '@/platform/input/focus';

import type { PositionRef, ScrollRef } from './types';

const SPACE_ABOVE_FIELD = 100;

/** Scrolls to an invalid field and focuses it, so that a screen reader reads its label and its error. */
export function scrollToField(field: PositionRef['current'] | undefined, scrollView: ScrollRef['current']) {
  const scrollContent = scrollView?.getInnerViewRef();
  if (!field || !scrollContent) return;
  // Wait for the next frame, when the error message has rendered.
  requestAnimationFrame(() => focusOnField(field));
  field.measureLayout(scrollContent, (_left, top = 0) => {
    scrollView?.scrollTo({ y: Math.max(0, top - SPACE_ABOVE_FIELD), animated: true });
  });
}
