import { createContext, type ReactNode, useState } from 'react';

import { Covered } from '@/platform/views/Covered';

import { FocusLayer } from './FocusLayer';

type Frame = { x: number; y: number; width: number; height: number };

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

/** Lets a screen explain one of its elements: the rest of the app is dimmed until the explanation closes. */
export function TooltipViewProvider({ children }: { children: ReactNode }) {
  const [tooltip, setTooltip] = useState<FocusedTooltip>();
  const [actions] = useState(() => actionsOn(setTooltip));
  return (
    <TooltipViewContext value={actions}>
      <Covered isCovered={!!tooltip}>{children}</Covered>
      {tooltip && <FocusLayer {...tooltip} onLeave={() => actions.close(true)} />}
    </TooltipViewContext>
  );
}

function actionsOn(draw: (tooltip: FocusedTooltip | undefined) => void) {
  let shown: FocusedTooltip | undefined;
  const put = (next?: FocusedTooltip) => {
    shown = next;
    draw(next);
  };
  return {
    show: put,
    close(byBackground = false) {
      const config = shown?.config;
      if (!shown || (byBackground && config?.disableBackgroundExit)) return;
      put();
      config?.onClose?.();
    },
  };
}
