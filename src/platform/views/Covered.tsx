import type { ReactNode } from 'react';

/**
 * Wraps content that a dialog or an overlay can cover. Does nothing in a browser, because there the dialog or overlay
 * itself disables the content, by `trapFocus` or `makeSiblingsInert`.
 */
export const Covered = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
