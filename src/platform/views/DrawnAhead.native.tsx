import type { ReactNode } from 'react';

/**
 * Draws its content once it is shown. Android would attach the navigator's screens out of sight too, without a size, and
 * then move them to another parent.
 */
export const DrawnAhead = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => isShown && children;
