import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Looping } from './Looping';

type Props = {
  /** Duration of one pulse, in milliseconds. */
  duration?: number;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const pulseFrames = [
  { offset: 0, scale: 1, opacity: 1 },
  { offset: 0.5, scale: 1.05, opacity: 1 },
  { offset: 1, scale: 1, opacity: 1 },
];

/** Makes its children slightly larger and smaller again, in an endless loop. */
export function Pulser({ duration = 500, containerStyle, children }: Props) {
  return (
    <Looping frames={pulseFrames} duration={duration} style={containerStyle}>
      {children}
    </Looping>
  );
}
