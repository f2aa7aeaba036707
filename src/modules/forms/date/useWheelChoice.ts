import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/** If the patient presses the button while the wheel is turning, `onSelect` is called after the wheel has stopped. */
export function useConfirmWhenWheelStops(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  /** `isConfirming` stays true after `onSelect`, because the wheel then closes. */
  const [isConfirming, setIsConfirming] = useState(false);
  const canSelectDate = isConfirming && !isWheelTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // A turning wheel can still stop at an allowed date, so keep the button enabled.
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
