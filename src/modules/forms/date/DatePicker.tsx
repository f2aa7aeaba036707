import { useEffect, useEffectEvent, useRef } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';

import { getPhilippineToday } from '@/core/clock';
import { parseDate, toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';

import { DateBlock, type WheelLook } from './DateBlock';
import { countUp, daysInMonth, Months } from './months';

type Props = WheelLook & {
  /** "2024-03-07"; today in the Philippines without one, or with a text that is no day. */
  value?: string;
  onChange: (date: string) => void;
  /** A column begins to turn, and has come to rest. */
  onScrollStart?: (column: string) => void;
  onScrollEnd?: () => void;
  /** The last 120 years without them. */
  startYear?: number;
  endYear?: number;
  /** The order of the columns. */
  format?: 'mm-dd-yyyy' | 'dd-mm-yyyy' | 'yyyy-mm-dd';
  height?: number;
  width?: DimensionValue;
};

/** A wheel of months, days and years. */
export function DatePicker(props: Props) {
  const { value, onChange, onScrollEnd, format = 'mm-dd-yyyy', height = 150, width = '100%', ...look } = props;
  const today = getPhilippineToday();
  const given = parseDate(value?.slice(0, 10) ?? '', calendarDateFormat);
  const shown = given.isValid() ? given : today;
  const { endYear = today.year(), startYear: earliest = Number.POSITIVE_INFINITY } = props;
  const startYear = earliest <= endYear ? earliest : endYear - 120;
  const [year, month, day] = [shown.year(), shown.month() + 1, shown.date()];

  const report = (date: string) => {
    onChange(date);
    onScrollEnd?.();
  };
  const reportFirst = useEffectEvent(() => {
    const first = shown.format(calendarDateFormat);
    if (first !== value) report(first);
  });
  useEffect(() => reportFirst(), []);

  // Two columns can report before either is drawn.
  const latest = useRef({ year, month, day });
  useEffect(() => {
    latest.current = { year, month, day };
  }, [year, month, day]);

  /** A day that the month doesn't have becomes its last. */
  const turn = (part: { year?: number; month?: number; day?: number }) => {
    const next = { ...latest.current, ...part };
    latest.current = next;
    const lastDay = daysInMonth(next.year, next.month);
    const date = Date.UTC(next.year, next.month - 1, Math.min(next.day, lastDay));
    report(toInstant(date).format(calendarDateFormat));
  };
  const columns = {
    mm: { name: 'month', numbers: countUp(1, 12), labels: Months, value: month },
    dd: { name: 'day', numbers: countUp(1, daysInMonth(year, month)), value: day },
    yyyy: { name: 'year', numbers: countUp(startYear, endYear), value: year },
  };

  return (
    <View style={[styles.wheel, { width }]}>
      {(format.split('-') as (keyof typeof columns)[]).map((token) => (
        <DateBlock
          key={token}
          {...look}
          {...columns[token]}
          height={height}
          onChange={(chosen) => turn({ [columns[token].name]: chosen })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row' } });
