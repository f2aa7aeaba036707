import type { ReactNode } from 'react';

/** Stands in place of the whole app while the account is being deleted. */
export const AccountDeletionFlow = ({ children }: { children: ReactNode }) => children;
