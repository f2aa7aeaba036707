import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import type { LoopingProps } from './Looping.types';

/** Grows and fades its children, round after round. The browser runs it, so the script has no work with it. */
export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const box = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const timing = { duration, delay, iterations: Number.POSITIVE_INFINITY, fill: 'backwards' } as const;
    const motion = box.current?.animate?.(frames, timing);
    return () => motion?.cancel();
  }, [frames, duration, delay]);
  return (
    <View ref={box as never} style={style}>
      {children}
    </View>
  );
}
