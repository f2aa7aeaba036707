import { createContext, type ReactNode, useState } from 'react';

import { CoverableContent } from '@/platform/views/CoverableContent';

import { FocusLayer } from './FocusLayer';

/** A position and size in the window. */
type Frame = { x: number; y: number; width: number; height: number };

export type FocusedTooltip = {
  renderTooltip: () => ReactNode;
  /** Renders a copy of the element that the tooltip explains. The copy appears above the darkened screen. */
  focusedComponent: () => ReactNode;
  /** The position of the explained element in the window. */
  layout: Frame;
  config?: { disableBackgroundExit?: boolean; onClose?: () => void };
};

export const TooltipViewContext = createContext({
  show: (_tooltip: FocusedTooltip) => {},
  /** `isDismissedByPatient` is true if the patient pressed beside the tooltip or used the back key. */
  close: (_isDismissedByPatient?: boolean) => {},
});

/** Lets a screen show a tooltip for one of its elements. The rest of the app is darkened until the tooltip closes. */
export function TooltipViewProvider({ children }: { children: ReactNode }) {
  const [tooltip, setTooltip] = useState<FocusedTooltip>();
  const [tooltipActions] = useState(() => createTooltipActions(setTooltip));
  const handleDismiss = () => {
    const isDismissedByPatient = true;
    tooltipActions.close(isDismissedByPatient);
  };
  return (
    <TooltipViewContext value={tooltipActions}>
      <CoverableContent isCovered={!!tooltip}>{children}</CoverableContent>
      {tooltip && <FocusLayer {...tooltip} onDismiss={handleDismiss} />}
    </TooltipViewContext>
  );
}

function createTooltipActions(setTooltip: (tooltip: FocusedTooltip | undefined) => void) {
  // These functions are created only once, so they can't read the tooltip from the state of the component.
  let currentTooltip: FocusedTooltip | undefined;
  const updateTooltip = (tooltip?: FocusedTooltip) => {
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
