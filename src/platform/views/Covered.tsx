import type { ReactNode } from 'react';

/**
 * Does nothing in a browser, because dialogs and overlays disable the covered content with `trapFocus` or
 * `makeSiblingsInert`. On a phone, this component hides covered content from screen readers.
 */
export const CoverableContent = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
