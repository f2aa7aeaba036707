import { createContext, type ReactNode, useState } from 'react';

import { CoverableContent } from '@/platform/views/CoverableContent';

import { TooltipOverlay } from './TooltipOverlay';

/** A position and size in the window. */
type Frame = { x: number; y: number; width: number; height: number };

export type TooltipOptions = {
  renderTooltip: () => ReactNode;
  /** Renders a copy of the element that the tooltip explains. The copy appears above the darkened screen. */
  focusedComponent: () => ReactNode;
  /** The position of the explained element in the window. */
  layout: Frame;
  config?: { disableBackgroundExit?: boolean; onClose?: () => void };
};

export const TooltipViewContext = createContext({
  show: (_tooltip: TooltipOptions) => {},
  /** `isDismissedByPatient` is true if the patient pressed beside the tooltip or used the back key. */
  close: (_isDismissedByPatient?: boolean) => {},
});

/** Lets a screen show a tooltip for one of its elements. The rest of the app is darkened until the tooltip closes. */
export function TooltipViewProvider({ children }: { children: ReactNode }) {
  const [tooltip, setTooltip] = useState<TooltipOptions>();
  const [tooltipActions] = useState(() => createTooltipActions(setTooltip));
  const handleDismiss = () => {
    const isDismissedByPatient = true;
    tooltipActions.close(isDismissedByPatient);
  };
  return (
    <TooltipViewContext value={tooltipActions}>
      <CoverableContent isCovered={!!tooltip}>{children}</CoverableContent>
      {tooltip && <TooltipOverlay {...tooltip} onDismiss={handleDismiss} />}
    </TooltipViewContext>
  );
}

function createTooltipActions(setTooltip: (tooltip: TooltipOptions | undefined) => void) {
  // These functions are created only once, so they can't read the tooltip from the state of the component.
  let currentTooltip: TooltipOptions | undefined;
  const updateTooltip = (tooltip?: TooltipOptions) => {
    currentTooltip = tooltip;
    setTooltip(tooltip);
  };
  return {
    show: updateTooltip,
    close(isDismissedByPatient = false) {
      if (!currentTooltip) return;
      const { config: tooltipConfig } = currentTooltip;
      if (isDismissedByPatient && tooltipConfig?.disableBackgroundExit) return;
      updateTooltip(undefined);
      tooltipConfig?.onClose?.();
    },
  };
}
