import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns props for a date wheel, and for the button that confirms the date. `onSelect` has to close both, because the
 * button keeps its spinner.
 */
export function useWheelConfirmButton(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  const [wasButtonPressed, setWasButtonPressed] = useState(false);
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  // A turning wheel can still stop at an allowed date, so keep the button enabled.
  const isButtonDisabled = isFutureDate && !isWheelTurning;

  const selectDate = useEffectEvent(() => {
    // If the wheel has stopped at a future date, the patient has to choose another date and press the button again.
    if (isFutureDate) setWasButtonPressed(false);
    else onSelect(date);
  });
  // If the patient presses the button while the wheel is turning, wait until the wheel stops.
  const shouldSelectDate = wasButtonPressed && !isWheelTurning;
  useEffect(() => {
    if (shouldSelectDate) selectDate();
  }, [shouldSelectDate]);

  return {
    wheel: { onScrollStart: () => setIsWheelTurning(true), onScrollEnd: () => setIsWheelTurning(false) },
    button: {
      xClass: isButtonDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isButtonDisabled,
      isLoading: wasButtonPressed,
      onPress: () => setWasButtonPressed(true),
    } as const,
  };
}
