import { useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { useModalController } from '@/core/modalStack/contexts';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { nameOf } from '../fields/words';
import type { DateItem } from '../items/date';
import type { FormDefined, ItemProps, ItemResult } from '../types';
import { dateModal } from './dateModal';
import { getFormattedDate } from './getFormattedDate';

const CALENDAR = 'Flow__Selectors/DateTimePicker';

/** The ways in which the day of an item is picked. */
export function useDateItem(props: ItemProps<DateItem>) {
  const { item, setValue, targetData } = props;
  const { value } = item;
  const modals = useModalController();
  const answerKey = `FormField__Date_${item.id}`;
  const ask = useNavigateForResult<Record<string, ItemResult>>(answerKey);
  const write = setValue(targetData, item.id);

  // A day that came from elsewhere shows at once whether it is allowed.
  const check = useEffectEvent(write);
  useEffect(() => {
    if (value) check(value);
  }, [value]);

  function showDatePicker() {
    const params = { value: getFormattedDate({ value, dateFormat: calendarDateFormat }), onSet: write };
    modals.show(dateModal(nameOf(props)), { params, options: { onModalClose: () => write(value) } });
  }

  async function goToPickerScreen() {
    const { [answerKey]: answer } = await ask(
      CALENDAR,
      ({ key, name }): FormDefined => ({
        prevState: { key, name },
        allowedDay: item.allowedDays,
        blockedDates: item.blockedDates,
        __sourceRequest: answerKey,
        title: item.title,
        ...item.extraScreenParams,
        extraInfo: { ...item.extraInfo },
        chosenDate: value,
      }),
    );
    if (answer?.__selectorSource === CALENDAR) write(answer.selectedDate, { extraInfo: answer.extraInfo });
  }

  function onPressAction() {
    if (item.disabled) return;
    if (item.isNative === false) void goToPickerScreen();
    else showDatePicker();
  }
  return { showDatePicker, goToPickerScreen, onPressAction };
}
