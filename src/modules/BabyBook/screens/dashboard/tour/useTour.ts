import { useEffect, useRef } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';

import { onboardingModal } from './Onboarding';
import type { TooltipRef } from './TooltipFocusWrapper';

type Options = { shouldStart: boolean | undefined; isScreenReady: boolean };

/**
 * Starts the tour of the baby book once, if `shouldStart` is true when the screen opens. Pass the returned ref to the
 * tooltip of the second step.
 */
export function useTour({ shouldStart, isScreenReady }: Options) {
  const modals = useModalController();
  const tooltipRef = useRef<TooltipRef>(null);
  const isTourPendingRef = useRef(shouldStart);
  const isFocused = useIsFocused();
  const canStart = isFocused && isScreenReady;

  useEffect(() => {
    if (!canStart || !isTourPendingRef.current) return;
    isTourPendingRef.current = false;
    modals.push(onboardingModal, {
      params: { onNext: () => tooltipRef.current?.show() },
      options: { disableBackgroundExit: true },
    });
  }, [canStart, modals]);

  return tooltipRef;
}
