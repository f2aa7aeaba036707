import { useEffect, useMemo, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** A list has stopped when it has not moved for this time. */
const stopDelayMs = 120;

/**
 * Tracks whether a list is scrolling. Pass `scrollProps` to the list. When the list stops, `onStop` gets its
 * position. `cancelScrolling` sets `isScrolling` to false without calling `onStop`.
 *
 * Browsers have no event for the end of scrolling. So the list counts as stopped when it has not moved for a short time
 * and no finger drags it.
 */
export function useScrolling(onStop?: (scrollPosition: { x: number; y: number }) => void) {
  const [isScrolling, setIsScrolling] = useState(false);
  const onStopRef = useRef(onStop);
  useEffect(() => {
    onStopRef.current = onStop;
  });

  const tracker = useMemo(() => {
    let isFingerDown = false;
    let scrollPosition = { x: 0, y: 0 };
    let timer: ReturnType<typeof setTimeout> | undefined;
    let frame = 0;
    const cancelStopCheck = () => {
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
    const cancelScrolling = () => {
      cancelStopCheck();
      setIsScrolling(false);
    };
    const scheduleStopCheck = () => {
      cancelStopCheck();
      if (isFingerDown) return;
      timer = setTimeout(() => {
        // A busy browser can send a scroll event late, but always before the next frame. Wait for that frame, so that a
        // late event can still call `cancelStopCheck`.
        frame = requestAnimationFrame(() => {
          cancelScrolling();
          onStopRef.current?.(scrollPosition);
        });
      }, stopDelayMs);
    };
    const handleScroll = (event: ScrollEvent) => {
      scrollPosition = event.nativeEvent.contentOffset;
      setIsScrolling(true);
      scheduleStopCheck();
    };
    return {
      cancelStopCheck,
      cancelScrolling,
      scrollProps: {
        scrollEventThrottle: 16,
        onScroll: handleScroll,
        onScrollBeginDrag(event: ScrollEvent) {
          isFingerDown = true;
          handleScroll(event);
        },
        onScrollEndDrag(event: ScrollEvent) {
          isFingerDown = false;
          handleScroll(event);
        },
      },
    };
  }, []);
  useEffect(() => {
    const handleUnmount = tracker.cancelStopCheck;
    return handleUnmount;
  }, [tracker]);

  return { isScrolling, scrollProps: tracker.scrollProps, cancelScrolling: tracker.cancelScrolling };
}
