import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns props for a `DatePicker`, and for the button that confirms its date. If the patient presses the button while
 * the date picker is scrolling, the button waits until it stops.
 */
export function useConfirmDateButton(date = '', onConfirm: (date: string) => void) {
  const [isScrolling, setIsScrolling] = useState(false);
  const [isConfirming, setIsConfirming] = useState(false);
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // A scrolling date picker can still stop at an allowed date, so keep the button enabled.
  const isButtonDisabled = isFutureDate && !isScrolling;

  const confirmDate = useEffectEvent(() => {
    if (isFutureDate) {
      // The patient has to choose another date and press the button again.
      setIsConfirming(false);
      return;
    }
    // The button keeps its spinner, so `onConfirm` has to close the modal that contains the button.
    onConfirm(date);
  });
  const canConfirmDate = isConfirming && !isScrolling;
  useEffect(() => {
    if (canConfirmDate) confirmDate();
  }, [canConfirmDate]);

  return {
    scrollListeners: { onScrollStart: () => setIsScrolling(true), onScrollEnd: () => setIsScrolling(false) },
    buttonProps: {
      xClass: isButtonDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isButtonDisabled,
      isLoading: isConfirming,
      onPress: () => setIsConfirming(true),
    } as const,
  };
}
