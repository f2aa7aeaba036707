import { Easing } from 'react-native';

/** In milliseconds. */
export const CYCLE_DURATION = 4500;

/** The animation approximates its curves with this number of linear steps. */
const STEP_COUNT = 90;

export const progressSteps = Array.from({ length: STEP_COUNT + 1 }, (_, index) => index / STEP_COUNT);

const START_ANGLE = 60;
const DEGREES_PER_CYCLE = 5 * 360;

export const getIndicatorAngle = (progress: number) => START_ANGLE + DEGREES_PER_CYCLE * progress;

// `MaterialIndicator` shows nothing of its half ring at 360°, and all of it at 180°.
const SHORTEST_ARC_ANGLE = 352.5;
const LONGEST_ARC_ANGLE = 210;

const arcLengthEasing = Easing.bezier(0.4, 0, 0.7, 1);

/** Returns the rotation of the half ring in `MaterialIndicator`, which determines the length of the visible arc. */
export function getHalfRingAngle(progress: number): number {
  // In each cycle, the arc grows and shrinks three times.
  const pulseProgress = (3 * progress) % 1;
  const isGrowing = pulseProgress < 0.5;
  // 0 is the shortest arc, and 1 the longest.
  const lengthFraction = isGrowing ? 2 * pulseProgress : 2 * (1 - pulseProgress);
  const angleDifference = LONGEST_ARC_ANGLE - SHORTEST_ARC_ANGLE;
  return SHORTEST_ARC_ANGLE + angleDifference * arcLengthEasing(lengthFraction);
}
