import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';

import { clamp } from '@/core/values';

import { maxScale } from '../types';

const spread = ({ touches: { 0: a, 1: b } }: TouchEvent) =>
  a &&
  b && {
    x: (a.clientX + b.clientX) / 2,
    y: (a.clientY + b.clientY) / 2,
    size: Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY),
  };

/** The width of a scrolling box, and the scale of its content: by two fingers, a double click, or Ctrl and the wheel. */
export function useZoom(scroller: RefObject<HTMLElement | null>, minScale: number) {
  const [width, setWidth] = useState(0);
  const [{ scale, place }, setView] = useState({ scale: 1, place: { left: 0, top: 0 } });
  useLayoutEffect(() => {
    scroller.current?.scrollTo(place);
  }, [scroller, place]);

  useEffect(() => {
    const box = scroller.current;
    if (!box) return;
    let now = 1;
    let fingers: ReturnType<typeof spread>;

    /** What lies under the point stays there. */
    const zoom = (wanted: number, point: { x: number; y: number }) => {
      const before = now;
      now = clamp(wanted, minScale, maxScale);
      const { left, top } = box.getBoundingClientRect();
      const [x, y] = [point.x - left, point.y - top];
      const place = { left: ((box.scrollLeft + x) * now) / before - x, top: ((box.scrollTop + y) * now) / before - y };
      setView({ scale: now, place });
    };
    const pinch = (event: TouchEvent) => {
      const next = spread(event);
      if (fingers && next) zoom((now * next.size) / fingers.size, next);
      fingers = next;
    };
    const wheel = (event: WheelEvent) => {
      if (!event.ctrlKey) return;
      event.preventDefault();
      zoom(now * Math.exp(-event.deltaY / 300), event);
    };

    const listening = new AbortController();
    const { signal } = listening;
    for (const name of ['touchstart', 'touchmove', 'touchend'] as const)
      box.addEventListener(name, pinch, { signal, passive: true });
    box.addEventListener('wheel', wheel, { signal, passive: false });
    box.addEventListener('dblclick', (event) => zoom(now === 1 ? 2 : 1, event), { signal });
    const watcher = new ResizeObserver(() => box.clientWidth && setWidth(box.clientWidth));
    watcher.observe(box);
    return () => {
      listening.abort();
      watcher.disconnect();
    };
  }, [scroller, minScale]);

  return { width, scale };
}
