import type { ReactNode } from 'react';

/**
 * On a phone, this component hides its content from screen readers while a dialog or an overlay covers the content. In
 * a browser, it does nothing, because the dialog or overlay itself disables the content with `trapFocus` or
 * `makeSiblingsInert`.
 */
export const CoverableContent = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
