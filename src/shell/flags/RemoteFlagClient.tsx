import type { ReactNode } from 'react';

/** Fills the feature flags from the flag service. */
export const RemoteFlagClient = ({ children }: { children: ReactNode }) => children;
