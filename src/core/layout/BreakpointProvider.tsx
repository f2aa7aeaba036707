import { createContext, type ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';

const Breakpoints = { s: 'small', m: 'medium', l: 'large' } as const;
export type Breakpoint = (typeof Breakpoints)[keyof typeof Breakpoints];

/** Whether the window is small, medium or large. */
export const BreakpointContext = createContext<Breakpoint>(Breakpoints.s);

const mediumMinWidth = 576;
const largeMinWidth = 768;

function getBreakpoint(windowWidth: number): Breakpoint {
  if (windowWidth >= largeMinWidth) return Breakpoints.l;
  if (windowWidth >= mediumMinWidth) return Breakpoints.m;
  return Breakpoints.s;
}

export function BreakpointProvider({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions();
  const breakpoint = getBreakpoint(width);
  return <BreakpointContext value={breakpoint}>{children}</BreakpointContext>;
}
