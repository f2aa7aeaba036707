import type { ReactNode } from 'react';

/**
 * Wraps content that a dialog or an overlay can cover. In a browser, these disable the content themselves, by
 * `trapFocus` or `makeSiblingsInert`.
 */
export const Covered = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
