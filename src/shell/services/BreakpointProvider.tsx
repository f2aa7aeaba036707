import { createContext, type ReactNode } from 'react';

export const Breakpoints = { s: 'small', m: 'medium', l: 'large' } as const;
export type Breakpoint = (typeof Breakpoints)[keyof typeof Breakpoints];

/** How much room the window gives. */
export const BreakpointContext = createContext<Breakpoint>(Breakpoints.s);

export const BreakpointProvider = ({ children }: { children: ReactNode }) => children;
