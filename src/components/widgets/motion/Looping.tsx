import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import type { LoopingProps } from './Looping.types';

/** Grows, fades and moves its children, round after round. The browser runs it, so the script has no work with it. */
export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const box = useRef<HTMLElement>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (!isFocused) return;
    const timing = { duration, delay, iterations: Number.POSITIVE_INFINITY, fill: 'backwards' } as const;
    const keyframes = frames.map(({ x = 0, ...frame }) => ({ ...frame, translate: `${x}px` }));
    const motion = box.current?.animate?.(keyframes, timing);
    return () => motion?.cancel();
  }, [frames, duration, delay, isFocused]);
  return (
    <View ref={box as never} style={style}>
      {children}
    </View>
  );
}
