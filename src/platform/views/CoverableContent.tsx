import type { ReactNode } from 'react';

/**
 * Does nothing, because in a browser, dialogs and overlays disable the covered content with `trapFocus` or
 * `makeSiblingsInert`.
 */
export const CoverableContent = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
