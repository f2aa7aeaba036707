import type { ReactNode } from 'react';

/** Holds the feature flags for everything below. */
export const FeatureFlagsProvider = ({ children }: { children: ReactNode }) => children;
