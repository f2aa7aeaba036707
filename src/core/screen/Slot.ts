import type { ReactNode } from 'react';

/** An element to render, or a function that returns it. */
export type Slot = ReactNode | (() => ReactNode);

export const renderSlot = (slot: Slot): ReactNode => (typeof slot === 'function' ? slot() : slot);
