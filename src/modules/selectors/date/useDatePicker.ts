import { shifter } from '@/core/dates/days';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useModifier } from '@/core/modifiers/useModifier';

import { type DayId, getDisabledDate, getTodayId, nextOpenDay } from '../calendar/days';
import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { DateModifiers } from './modifiers';
import type { DateMembers, DateParams, DateTimePickerParams } from './types';

type State = { pressedDate?: DayId };

const everyDay = [0, 1, 2, 3, 4, 5, 6];

export function useDatePicker(params: DateTimePickerParams) {
  const { host, state, modifier } = useModifier<DateParams, State, DateMembers>({
    table: DateModifiers,
    key: params.__modifier,
    params,
    initialState: {},
    delay: 200,
  });
  const { allowedDays = everyDay, blockedDates = [] } = modifier;
  const rules = {
    ...params.calendarProps,
    allowedDays: Object.fromEntries(allowedDays.map((weekday) => [shifter(weekday, 6), 1])),
    blockedDates: Object.fromEntries(blockedDates.map((day) => [day, 1])),
    noDaysText: modifier.noDaysText ?? 'Failed to find selected date',
  };
  const hasDays = allowedDays.length > 0;
  const chosen = () => state.pressedDate ?? modifier.initialDate ?? nextOpenDay(startOf(params), rules);
  const day = (state.ready && hasDays && chosen()) || undefined;
  const canConfirm = !!day && !getDisabledDate(day, rules) && (modifier.buttonCondition?.(day) ?? true);

  return {
    ready: state.ready,
    day,
    rules,
    modifier,
    canConfirm,
    changeDate: (pressedDate: DayId) => host.setState({ ...modifier.changeDateExtraData?.(pressedDate), pressedDate }),
    confirm() {
      if (!canConfirm) return;
      const extraInfo = modifier.getExtraInfo?.(day);
      returnSelectorResult(params, ScreenNames.DateTimePicker, {
        selectedDate: day,
        extraInfo: { ...extraInfo, extraInfo },
      });
    },
  };
}

function startOf({ chosenDate, minDate }: DateParams): DayId {
  const start = toPhil(chosenDate, calendarDateFormat) || getTodayId();
  const earliest = toPhil(minDate, calendarDateFormat);
  return earliest.localeCompare(start) > 0 ? earliest : start;
}
