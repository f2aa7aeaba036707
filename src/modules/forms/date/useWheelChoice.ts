import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns the props for a date wheel and its button. The patient can't select a date in the future. If the patient
 * presses the button while the wheel is turning, `onSelect` is called after the wheel has stopped.
 */
export function useConfirmWhenWheelStops(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  /** Stays true after `onSelect`, because `onSelect` closes the wheel and the button. */
  const [isConfirming, setIsConfirming] = useState(false);
  const canSelectDate = isConfirming && !isWheelTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // While the wheel is turning, the button stays enabled, because the wheel may stop at a different date.
  const isButtonDisabled = isFutureDate && !isWheelTurning;

  const selectDate = useEffectEvent(() => {
    if (isFutureDate) setIsConfirming(false);
    else onSelect(date);
  });
  useEffect(() => {
    if (canSelectDate) selectDate();
  }, [canSelectDate]);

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
