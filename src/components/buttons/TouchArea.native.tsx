import type { TouchAreaProps } from './TouchArea.types';

/** On a phone a touchable's own hitSlop does this. */
export const TouchArea = (_: TouchAreaProps) => null;
