import { focusOnField } from '@/platform/input/focus';

import type { PositionRef, ScrollRef } from './types';

/** What stays in sight over the field. */
const HEADROOM = 100;

/** Brings a field that isn't filled in as it should be into sight, and says which it is and what it lacks. */
export function goToField(field: PositionRef['current'] | undefined, page: ScrollRef['current']) {
  const content = page?.getInnerViewRef();
  if (!field || !content) return;
  // Its mark is drawn by then.
  requestAnimationFrame(() => focusOnField(field));
  field.measureLayout(content, (_, top = 0) => page?.scrollTo({ y: Math.max(0, top - HEADROOM), animated: true }));
}
