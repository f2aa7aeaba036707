import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Looping } from './Looping';

type Props = { duration?: number; containerStyle?: StyleProp<ViewStyle>; children?: ReactNode };

const swell = [1, 1.05, 1].map((scale, step) => ({ offset: step / 2, scale, opacity: 1 }));

/** Swells a little and sinks back, once in each `duration`. */
export function Pulser({ duration = 500, containerStyle, children }: Props) {
  return (
    <Looping frames={swell} duration={duration} style={containerStyle}>
      {children}
    </Looping>
  );
}
