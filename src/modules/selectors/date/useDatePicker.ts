import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { adjustBookingDayToDateDay as toCalendarWeekday } from '@/core/dates/weekdays';
import { useModifier } from '@/core/modifiers/useModifier';

import { type CalendarDate, findNextOpenDay, getToday, getDisabledDate as isDayDisabled } from '../calendar/days';
import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { DateModifiers } from './modifiers';
import type { DateMembers, DateParams, DateTimePickerParams } from './types';

type State = { pressedDate?: CalendarDate };

const allWeekdays = [0, 1, 2, 3, 4, 5, 6];

/**
 * Returns the selected day, and the rules that limit which days the patient can select. The rules come from the
 * settings for one feature, such as booking an appointment. `confirm` returns the selected day to the previous screen.
 */
export function useDatePicker(params: DateTimePickerParams) {
  const {
    screen,
    state,
    modifier: featureSettings,
  } = useModifier<DateParams, State, DateMembers>({
    table: DateModifiers,
    key: params.__modifier,
    params,
    initialState: {},
    delay: 200,
  });
  const { allowedDays: allowedWeekdays = allWeekdays, blockedDates = [] } = featureSettings;

  // The settings count the weekdays from Monday, but the calendar counts them from Sunday.
  const calendarWeekdays = allowedWeekdays.map(toCalendarWeekday);
  const calendarRules = {
    ...params.calendarProps,
    allowedDays: Object.fromEntries(calendarWeekdays.map((weekday) => [weekday, 1])),
    blockedDates: Object.fromEntries(blockedDates.map((day) => [day, 1])),
    noDaysText: featureSettings.noDaysText ?? 'Failed to find selected date',
  };

  function getSelectedDay(): CalendarDate | undefined {
    if (!state.ready || !allowedWeekdays.length) return undefined;
    const day = state.pressedDate ?? featureSettings.initialDate ?? findNextOpenDay(getStartDay(params), calendarRules);
    // If `initialDate` is an empty text, no day is selected initially.
    return day || undefined;
  }
  const selectedDay = getSelectedDay();

  function canConfirmDay(day: CalendarDate): boolean {
    if (isDayDisabled(day, calendarRules)) return false;
    return featureSettings.buttonCondition?.(day) ?? true;
  }
  const canConfirm = !!selectedDay && canConfirmDay(selectedDay);

  return {
    ready: state.ready,
    selectedDay,
    calendarRules,
    featureSettings,
    canConfirm,
    selectDay: (pressedDate: CalendarDate) =>
      screen.setState({ ...featureSettings.changeDateExtraData?.(pressedDate), pressedDate }),
    confirm() {
      if (!canConfirm) return;
      const extraInfo = featureSettings.getExtraInfo?.(selectedDay);
      returnSelectorResult(params, ScreenNames.DateTimePicker, {
        selectedDate: selectedDay,
        // `DateResult` explains why the result contains these fields twice.
        extraInfo: { ...extraInfo, extraInfo },
      });
    },
  };
}

/** Returns the previously selected day or today, but no day before `minDate`. */
function getStartDay({ chosenDate, minDate }: DateParams): CalendarDate {
  const preferredDay = toPhil(chosenDate, calendarDateFormat) || getToday();
  const minDay = toPhil(minDate, calendarDateFormat);
  const isTooEarly = preferredDay < minDay;
  return isTooEarly ? minDay : preferredDay;
}
