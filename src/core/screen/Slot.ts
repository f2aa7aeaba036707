/*
 * Lets callers pass either content or a function that creates it during rendering.
 */
import type { ReactNode } from 'react';

export type Slot = ReactNode | (() => ReactNode);

export const renderSlot = (slot: Slot): ReactNode => (typeof slot === 'function' ? slot() : slot);
