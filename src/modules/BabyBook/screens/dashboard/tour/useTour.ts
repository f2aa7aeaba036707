import { useEffect, useRef } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';

import { onboardingModal } from './Onboarding';
import type { TooltipRef } from './TooltipFocusWrapper';

/** Begins the tour once, if the screen opened with it. Gives the handle for the tooltip of its second step. */
export function useTour(isWanted: boolean | undefined, isReady: boolean) {
  const modals = useModalController();
  const tooltip = useRef<TooltipRef>(null);
  const isPending = useRef(isWanted);
  const canBegin = useIsFocused() && isReady;

  useEffect(() => {
    if (!canBegin || !isPending.current) return;
    isPending.current = false;
    modals.push(onboardingModal, {
      params: { onNext: () => tooltip.current?.show() },
      options: { disableBackgroundExit: true },
    });
  }, [canBegin, modals]);

  return tooltip;
}
