import { Easing } from 'react-native';

export const CYCLE = 4500;

/** How many straight pieces stand for the curve of one cycle. */
const PIECES = 90;

const sweep = Easing.bezier(0.4, 0, 0.7, 1);

export const turnAngle = (progress: number) => 60 + 1800 * progress;

/** Swings three times in a cycle between 352.5° (a dot) and 210° (the longest arc). */
export function combAngle(progress: number): number {
  const swing = 6 * progress;
  const step = Math.ceil(swing);
  const share = step % 2 ? swing - step + 1 : step - swing;
  return 352.5 - 142.5 * sweep(share);
}

export const progressSteps = Array.from({ length: PIECES + 1 }, (_, piece) => piece / PIECES);
