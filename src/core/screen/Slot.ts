import type { ReactNode } from 'react';

/** Something to draw, or a function that gives it at each render. */
export type Slot = ReactNode | (() => ReactNode);

export const renderSlot = (slot: Slot): ReactNode => (typeof slot === 'function' ? slot() : slot);
