import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';

import { clamp } from '@/core/values';

import { maxScale } from '../types';

type Point = { x: number; y: number };
/** The point between two fingers on the screen, and their distance. */
type Pinch = Point & { distance: number };

function getPinch({ touches }: TouchEvent): Pinch | undefined {
  const [firstTouch, secondTouch] = [touches[0], touches[1]];
  if (!firstTouch || !secondTouch) return undefined;
  return {
    x: (firstTouch.clientX + secondTouch.clientX) / 2,
    y: (firstTouch.clientY + secondTouch.clientY) / 2,
    distance: Math.hypot(firstTouch.clientX - secondTouch.clientX, firstTouch.clientY - secondTouch.clientY),
  };
}

/** Scrolling the mouse wheel by this distance changes the scale by the factor e (about 2.7). */
const wheelDistance = 300;

/**
 * Lets the user zoom the content of a scrolling element: with two fingers, with a double click, or with Ctrl and the
 * mouse wheel. Returns the width of the element and the scale of its content.
 */
export function useZoom(scrollerRef: RefObject<HTMLElement | null>, minScale: number) {
  const [scrollerWidth, setScrollerWidth] = useState(0);
  const [{ scale, scrollPosition }, setView] = useState({ scale: 1, scrollPosition: { left: 0, top: 0 } });
  useLayoutEffect(() => {
    scrollerRef.current?.scrollTo(scrollPosition);
  }, [scrollerRef, scrollPosition]);

  useEffect(() => {
    const scroller = scrollerRef.current;
    if (!scroller) return;
    let currentScale = 1;
    let previousPinch: Pinch | undefined;

    /** Changes the scale, but keeps the content at `center` in its place. */
    const zoomTo = (newScale: number, center: Point) => {
      const previousScale = currentScale;
      currentScale = clamp(newScale, minScale, maxScale);
      const { left, top } = scroller.getBoundingClientRect();
      const centerX = center.x - left;
      const centerY = center.y - top;
      // The distances from the start of the content to `center`.
      const previousDistance = { x: scroller.scrollLeft + centerX, y: scroller.scrollTop + centerY };
      const newDistance = {
        x: (previousDistance.x * currentScale) / previousScale,
        y: (previousDistance.y * currentScale) / previousScale,
      };
      const newScrollPosition = { left: newDistance.x - centerX, top: newDistance.y - centerY };
      setView({ scale: currentScale, scrollPosition: newScrollPosition });
    };
    const handleTouch = (event: TouchEvent) => {
      const pinch = getPinch(event);
      if (previousPinch && pinch) zoomTo((currentScale * pinch.distance) / previousPinch.distance, pinch);
      previousPinch = pinch;
    };
    const handleWheel = (event: WheelEvent) => {
      if (!event.ctrlKey) return;
      event.preventDefault();
      zoomTo(currentScale * Math.exp(-event.deltaY / wheelDistance), event);
    };
    const handleDoubleClick = (event: MouseEvent) => zoomTo(currentScale === 1 ? 2 : 1, event);

    const listenerController = new AbortController();
    const { signal } = listenerController;
    for (const eventName of ['touchstart', 'touchmove', 'touchend'] as const) {
      scroller.addEventListener(eventName, handleTouch, { signal, passive: true });
    }
    scroller.addEventListener('wheel', handleWheel, { signal, passive: false });
    scroller.addEventListener('dblclick', handleDoubleClick, { signal });
    const sizeObserver = new ResizeObserver(() => {
      if (scroller.clientWidth) setScrollerWidth(scroller.clientWidth);
    });
    sizeObserver.observe(scroller);
    return () => {
      listenerController.abort();
      sizeObserver.disconnect();
    };
  }, [scrollerRef, minScale]);

  return { scrollerWidth, scale };
}
