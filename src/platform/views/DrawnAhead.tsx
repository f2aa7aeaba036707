import { Activity, type ReactNode } from 'react';

/** Draws its content out of sight until it is shown; nothing of it begins before. */
export const DrawnAhead = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => (
  <Activity mode={isShown ? 'visible' : 'hidden'}>{children}</Activity>
);
