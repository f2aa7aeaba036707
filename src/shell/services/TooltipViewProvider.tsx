import { createContext, type ReactNode } from 'react';

export type Frame = { x: number; y: number; width: number; height: number };

export type FocusedTooltip = {
  renderTooltip: () => ReactNode;
  /** Draws the explained element once more, above the dimmed screen. */
  focusedComponent: () => ReactNode;
  /** Where that element stands in the window. */
  layout: Frame;
  config?: { disableBackgroundExit?: boolean; onClose?: () => void };
};

export const TooltipViewContext = createContext({
  show: (_tooltip: FocusedTooltip) => {},
  close: (_byBackground?: boolean) => {},
});

export const TooltipViewProvider = ({ children }: { children: ReactNode }) => children;
