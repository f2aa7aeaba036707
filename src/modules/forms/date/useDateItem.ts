import { useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { useModalController } from '@/core/modalStack/contexts';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { getAccessibleName } from '../fields/itemTexts';
import type { DateItem } from '../items/date';
import type { AnyValue, ItemProps, ItemResult } from '../types';
import { createDateModal } from './dateModal';
import { getFormattedDate } from './getFormattedDate';

const CALENDAR_ROUTE = 'Flow__Selectors/DateTimePicker';

/** Returns functions that let the patient select a date, in a modal or on the calendar screen. */
export function useDateItem(props: ItemProps<DateItem>) {
  const { item, setValue: createSetter, targetData } = props;
  const { value } = item;
  const modals = useModalController();
  const resultKey = `FormField__Date_${item.id}`;
  const openForResult = useNavigateForResult<Record<string, ItemResult>>(resultKey);
  const setItem = createSetter(targetData, item.id);

  // If the form fills in an invalid date, the item has to show an error immediately. Writing the value again validates
  // the item.
  const validateValue = useEffectEvent(setItem);
  useEffect(() => {
    if (value) validateValue(value);
  }, [value]);

  function showDatePicker() {
    const initialDate = getFormattedDate({ value, dateFormat: calendarDateFormat });
    // If the patient closes the modal without selecting a date, write the current value again to validate the item.
    const validateCurrentValue = () => setItem(value);
    modals.show(createDateModal(getAccessibleName(props)), {
      params: { value: initialDate, onSelectDate: setItem },
      options: { onModalClose: validateCurrentValue },
    });
  }

  async function goToPickerScreen() {
    const results = await openForResult(
      CALENDAR_ROUTE,
      ({ key: routeKey, name: routeName }): AnyValue => ({
        prevState: { key: routeKey, name: routeName },
        allowedDay: item.allowedDays,
        blockedDates: item.blockedDates,
        __sourceRequest: resultKey,
        title: item.title,
        ...item.extraScreenParams,
        extraInfo: { ...item.extraInfo },
        chosenDate: value,
      }),
    );
    const result = results[resultKey];
    if (result?.__selectorSource === CALENDAR_ROUTE) setItem(result.selectedDate, { extraInfo: result.extraInfo });
  }

  function onPressAction() {
    if (item.disabled) return;
    if (item.isNative === false) void goToPickerScreen();
    else showDatePicker();
  }
  return { showDatePicker, goToPickerScreen, onPressAction };
}
