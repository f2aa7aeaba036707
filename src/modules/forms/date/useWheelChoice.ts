import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/** After a press of the button, waits until the wheel stops. Then calls `onSelect`, which has to close the wheel. */
export function useConfirmWhenWheelStops(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  const [hasPressedButton, setHasPressedButton] = useState(false);
  const hasWheelStoppedAfterPress = hasPressedButton && !isWheelTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // A turning wheel can still stop at an allowed date, so keep the button enabled.
  const isButtonDisabled = isFutureDate && !isWheelTurning;

  const selectDate = useEffectEvent(() => {
    // The wheel can stop at a future date, which the patient can't select. Then ignore the press.
    if (isFutureDate) setHasPressedButton(false);
    else onSelect(date);
  });
  useEffect(() => {
    if (hasWheelStoppedAfterPress) selectDate();
  }, [hasWheelStoppedAfterPress]);

  return {
    wheel: { onScrollStart: () => setIsWheelTurning(true), onScrollEnd: () => setIsWheelTurning(false) },
    button: {
      xClass: isButtonDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isButtonDisabled,
      isLoading: hasPressedButton,
      onPress: () => setHasPressedButton(true),
    } as const,
  };
}
