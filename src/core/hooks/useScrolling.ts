import { useEffect, useMemo, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** A list that hasn't moved for this long has come to rest. */
const stillness = 120;

/**
 * Whether a list is being scrolled, and the properties for the list that find it out.
 * Browsers don't tell when a movement ends, so rest is what follows when nothing moves and no finger holds the list.
 * After `beStill()` the movement so far leads to no rest any more.
 */
export function useScrolling(onRest?: (position: { x: number; y: number }) => void) {
  const [scrolling, setScrolling] = useState(false);
  const rest = useRef(onRest);
  useEffect(() => {
    rest.current = onRest;
  });

  const watch = useMemo(() => {
    let held = false;
    let position = { x: 0, y: 0 };
    let timer: ReturnType<typeof setTimeout> | undefined;
    let frame = 0;
    const stop = () => {
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
    const beStill = () => {
      stop();
      setScrolling(false);
    };
    const wait = () => {
      stop();
      if (held) return;
      timer = setTimeout(() => {
        // A busy browser tells late of a movement, yet before the next frame.
        frame = requestAnimationFrame(() => {
          beStill();
          rest.current?.(position);
        });
      }, stillness);
    };
    const moved = (event: ScrollEvent, holding = held) => {
      held = holding;
      position = event.nativeEvent.contentOffset;
      setScrolling(true);
      wait();
    };
    return {
      stop,
      beStill,
      scrollProps: {
        scrollEventThrottle: 16,
        onScroll: (event: ScrollEvent) => moved(event),
        onScrollBeginDrag: (event: ScrollEvent) => moved(event, true),
        onScrollEndDrag: (event: ScrollEvent) => moved(event, false),
      },
    };
  }, []);
  useEffect(() => watch.stop, [watch]);

  return { scrolling, scrollProps: watch.scrollProps, beStill: watch.beStill };
}
