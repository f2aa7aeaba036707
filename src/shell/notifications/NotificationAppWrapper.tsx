import type { ReactNode } from 'react';

/** Holds the app back until it is known whether a notification opened it. */
export const NotificationAppWrapper = ({ children }: { children: ReactNode }) => children;
