import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * For a date wheel with a button that confirms the date. If the patient presses the button while the wheel is turning,
 * the hook calls `onSelect` when the wheel stops.
 */
export function useConfirmWhenWheelStops(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  /** Stays true after `onSelect`, which has to close the wheel and the button. */
  const [isConfirming, setIsConfirming] = useState(false);
  const canConfirmDate = isConfirming && !isWheelTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // A turning wheel can still stop at an allowed date, so keep the button enabled.
  const isButtonDisabled = isFutureDate && !isWheelTurning;

  const confirmDate = useEffectEvent(() => {
    // If the wheel has stopped at a future date, the patient has to choose another date and press the button again.
    if (isFutureDate) setIsConfirming(false);
    else onSelect(date);
  });
  useEffect(() => {
    if (canConfirmDate) confirmDate();
  }, [canConfirmDate]);

  return {
    wheel: { onScrollStart: () => setIsWheelTurning(true), onScrollEnd: () => setIsWheelTurning(false) },
    button: {
      xClass: isButtonDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isButtonDisabled,
      isLoading: isConfirming,
      onPress: () => setIsConfirming(true),
    } as const,
  };
}
