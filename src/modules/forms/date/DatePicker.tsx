import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { philippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';

import { DateBlock } from './DateBlock';
import { countUp, daysInMonth, Months } from './months';

type Props = {
  /** "2024-03-07"; today in the Philippines without one. */
  value?: string;
  onChange: (date: string) => void;
  /** A column begins to turn, and has come to rest. */
  onScrollStart?: (column: string) => void;
  onScrollEnd?: () => void;
  /** The last 120 years without them. */
  startYear?: number;
  endYear?: number;
  height?: number;
};

/** A wheel of months, days and years. */
export function DatePicker({ value, onChange, onScrollStart, onScrollEnd, height = 150, ...years }: Props) {
  const today = philippineToday();
  const shown = value ? toInstant(value) : today;
  const { endYear = today.year(), startYear = endYear - 120 } = years;
  const [year, month, day] = [shown.year(), shown.month() + 1, shown.date()];

  const report = (date: string) => {
    onChange(date);
    onScrollEnd?.();
  };
  const reportToday = useEffectEvent(() => {
    if (!value) report(shown.format(calendarDateFormat));
  });
  useEffect(() => reportToday(), []);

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
  const column = { height, onScrollStart };

  return (
    <View style={styles.wheel}>
      <DateBlock
        {...column}
        name="month"
        numbers={countUp(1, 12)}
        labels={Months}
        value={month}
        onChange={(chosen) => turn({ month: chosen })}
      />
      <DateBlock
        {...column}
        name="day"
        numbers={countUp(1, daysInMonth(year, month))}
        value={day}
        onChange={(chosen) => turn({ day: chosen })}
      />
      <DateBlock
        {...column}
        name="year"
        numbers={countUp(startYear, endYear)}
        value={year}
        onChange={(chosen) => turn({ year: chosen })}
      />
    </View>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row', width: '100%' } });
