import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import type { LoopingProps } from './Looping.types';

/** Animates its children in an endless loop. The browser runs the animation itself, without any work for JavaScript. */
export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const viewRef = useRef<HTMLElement>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (!isFocused) return;
    const animationOptions = { duration, delay, iterations: Number.POSITIVE_INFINITY, fill: 'backwards' } as const;
    const keyframes = frames.map(({ x = 0, ...frame }) => ({ ...frame, translate: `${x}px` }));
    const animation = viewRef.current?.animate?.(keyframes, animationOptions);
    return () => animation?.cancel();
  }, [frames, duration, delay, isFocused]);
  return (
    <View ref={viewRef as never} style={style}>
      {children}
    </View>
  );
}
