import { createContext, type ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';

const Breakpoints = { s: 'small', m: 'medium', l: 'large' } as const;
export type Breakpoint = (typeof Breakpoints)[keyof typeof Breakpoints];

/** How much room the window gives. */
export const BreakpointContext = createContext<Breakpoint>(Breakpoints.s);

export function BreakpointProvider({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions();
  const breakpoint = width >= 768 ? Breakpoints.l : width >= 576 ? Breakpoints.m : Breakpoints.s;
  return <BreakpointContext value={breakpoint}>{children}</BreakpointContext>;
}
