import type { ReactNode } from 'react';

/** Counts how often the remote flags were loaded on demand. */
export const TempForceChange = ({ children }: { children: ReactNode }) => children;
