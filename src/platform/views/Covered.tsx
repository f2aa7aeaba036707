import type { ReactNode } from 'react';

/** What a dialog may lie over. In a browser the dialog itself makes it inert. */
export const Covered = ({ children }: { isCovered: boolean; children?: ReactNode }) => children;
