import { useEffect, useEffectEvent, useRef } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';

import { getPhilippineToday } from '@/core/clock';
import { parseDate, toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';

import { DateBlock, type WheelStyle } from './DateBlock';
import { getDaysInMonth, getNumberRange, Months } from './months';

type Props = WheelStyle & {
  /** A date such as "2024-03-07". Without a valid date, the wheel starts at the current date in the Philippines. */
  value?: string;
  onChange: (date: string) => void;
  onScrollStart?: (columnName: string) => void;
  onScrollEnd?: () => void;
  /** By default, the wheel ends with the current year and starts 120 years earlier. */
  startYear?: number;
  endYear?: number;
  format?: 'mm-dd-yyyy' | 'dd-mm-yyyy' | 'yyyy-mm-dd';
  height?: number;
  width?: DimensionValue;
};

type DateParts = { year: number; month: number; day: number };

const DEFAULT_YEAR_COUNT = 120;

export function DatePicker(props: Props) {
  const { value, onChange, onScrollEnd, format = 'mm-dd-yyyy', height = 150, width = '100%', ...columnProps } = props;
  const today = getPhilippineToday();
  const dateWithoutTime = value?.slice(0, calendarDateFormat.length) ?? '';
  const valueDate = parseDate(dateWithoutTime, calendarDateFormat);
  const shownDate = valueDate.isValid() ? valueDate : today;
  const year = shownDate.year();
  const month = shownDate.month() + 1;
  const day = shownDate.date();

  const { startYear, endYear = today.year() } = props;
  const isStartYearValid = startYear !== undefined && startYear <= endYear;
  const firstYear = isStartYearValid ? startYear : endYear - DEFAULT_YEAR_COUNT;

  const reportDate = (date: string) => {
    onChange(date);
    onScrollEnd?.();
  };
  // Without a valid `value`, the wheel shows today. Report this date, so that the patient can select it without turning
  // the wheel.
  const reportInitialDate = useEffectEvent(() => {
    const initialDate = shownDate.format(calendarDateFormat);
    if (initialDate !== value) reportDate(initialDate);
  });
  useEffect(() => reportInitialDate(), []);

  // If the month and the day change before the next render, the second change must not undo the first. So apply each
  // change to the latest date, and not to the rendered date.
  const latestPartsRef = useRef<DateParts>({ year, month, day });
  useEffect(() => {
    latestPartsRef.current = { year, month, day };
  }, [year, month, day]);

  const changeDate = (changedPart: Partial<DateParts>) => {
    const newParts = { ...latestPartsRef.current, ...changedPart };
    latestPartsRef.current = newParts;
    // If the selected day doesn't exist in the new month, select the last day of that month.
    const lastDay = getDaysInMonth(newParts.year, newParts.month);
    const timestamp = Date.UTC(newParts.year, newParts.month - 1, Math.min(newParts.day, lastDay));
    reportDate(toInstant(timestamp).format(calendarDateFormat));
  };
  const columns = {
    mm: { name: 'month', numbers: getNumberRange(1, 12), labels: Months, value: month },
    dd: { name: 'day', numbers: getNumberRange(1, getDaysInMonth(year, month)), value: day },
    yyyy: { name: 'year', numbers: getNumberRange(firstYear, endYear), value: year },
  };
  const columnKeys = format.split('-') as (keyof typeof columns)[];

  return (
    <View style={[styles.wheel, { width }]}>
      {columnKeys.map((columnKey) => {
        const column = columns[columnKey];
        return (
          <DateBlock
            key={columnKey}
            {...columnProps}
            {...column}
            height={height}
            onChange={(newNumber) => changeDate({ [column.name]: newNumber })}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row' } });
