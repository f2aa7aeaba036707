import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ChevronLeft } from '@/components/icons/ChevronLeft';
import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';

import {
  type CalendarDate,
  type DayRules,
  findNextOpenDay,
  normalizeDate as getFirstDayOfMonth,
  getToday,
  getWeeks,
  incrementMonth,
  getDisabledDate as isDayDisabled,
} from './days';
import { WeekdayNames } from './WeekdayNames';

export type FlashCalendarProps = DayRules & {
  /**
   * The selected day. The calendar opens at the month of this day. If no day is selected, it opens at the next day that
   * isn't closed.
   */
  selectedDate?: CalendarDate;
  onPress?: (day: CalendarDate) => void;
  /** Shown instead of the calendar if no weekday is allowed. */
  noDaysText?: string;
  /** Moves the arrows from the name of the month to the edges of the calendar. */
  adjustArrowSpacing?: boolean;
};

const weekdayNames = DatesZeroBased.short.day;

/** A calendar that shows one month. The patient can select one day. */
export function FlashCalendar(props: FlashCalendarProps) {
  const { selectedDate, onPress, adjustArrowSpacing, noDaysText, ...rules } = props;
  const today = getToday();
  const [firstDayOfMonth, setFirstDayOfMonth] = useState(() => {
    const initialDay = selectedDate || findNextOpenDay(today, rules) || today;
    return getFirstDayOfMonth(initialDay);
  });

  // By default, the patient can only select days from today on, so no arrow leads to past months. With `disableFuture`,
  // no arrow leads to future months.
  const isCurrentMonth = firstDayOfMonth === getFirstDayOfMonth(today);
  const canGoBack = !isCurrentMonth || !!rules.disableFuture;
  const canGoForward = !isCurrentMonth || !rules.disableFuture;

  const hasAllowedWeekdays = Object.keys(rules.allowedDays ?? {}).length > 0;
  if (noDaysText && !hasAllowedWeekdays) {
    return (
      <Text role="alert" xClass={['Body1', 'errorColor', 'textCenter']}>
        {noDaysText}
      </Text>
    );
  }

  return (
    <View role="radiogroup" aria-label="Day" style={styles.month}>
      <View style={[styles.header, adjustArrowSpacing && styles.arrowsAtEdges]}>
        <MonthArrow
          label="Previous month"
          isVisible={canGoBack}
          onPress={() => setFirstDayOfMonth(incrementMonth(firstDayOfMonth, 'sub'))}
        />
        <Text role="heading" aria-live="polite" xClass={['Title1', 'textCenter']} style={styles.monthName}>
          {toInstant(firstDayOfMonth).format('MMMM YYYY')}
        </Text>
        <MonthArrow
          label="Next month"
          isVisible={canGoForward}
          isMirrored
          onPress={() => setFirstDayOfMonth(incrementMonth(firstDayOfMonth, 'add'))}
        />
      </View>
      <WeekdayNames style={styles.week} />
      {getWeeks(firstDayOfMonth).map((week) => (
        <View key={week.join()} style={styles.week}>
          {week.map((day, weekday) => (
            <View key={weekdayNames[weekday]} style={styles.cell}>
              {!!day && (
                <Day
                  day={day}
                  isToday={day === today}
                  isSelected={day === selectedDate}
                  disabled={isDayDisabled(day, rules, today)}
                  onPress={() => onPress?.(day)}
                />
              )}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

type MonthArrowProps = { label: string; isVisible: boolean; isMirrored?: boolean; onPress: () => void };

function MonthArrow({ label, isVisible, isMirrored = false, onPress }: MonthArrowProps) {
  // An empty view keeps the name of the month in its place.
  if (!isVisible) return <View style={styles.arrow} />;
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.arrow}>
      <View style={isMirrored && styles.mirrored}>
        <ChevronLeft width={16} height={16} fill={brand.gray900} />
      </View>
    </Touchable>
  );
}

type DayProps = { day: CalendarDate; isToday: boolean; isSelected: boolean; disabled: boolean; onPress: () => void };

function Day({ day, isToday, isSelected, disabled, onPress }: DayProps) {
  const date = toInstant(day);
  const isHighlighted = isSelected && !disabled;
  const enabledColor = isHighlighted ? 'white' : 'rgbBlack';
  return (
    <Touchable
      role="radio"
      aria-label={date.format(dateFormat)}
      aria-checked={isHighlighted}
      disabled={disabled}
      onPress={onPress}
      style={[styles.day, isHighlighted && styles.highlighted]}
    >
      <Text xClass={[isToday ? 'Body2' : 'Body1', disabled ? 'gray200' : enabledColor]}>{date.date()}</Text>
    </Touchable>
  );
}

const { brand } = Theme.Colors;
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  month: { gap: 4 },
  header: { ...centred, flexDirection: 'row', gap: 24 },
  arrowsAtEdges: { justifyContent: 'space-between' },
  // Wide enough for the longest name, so that the arrows don't move.
  monthName: { minWidth: 145 },
  arrow: { width: 16, height: 16 },
  mirrored: { transform: [{ scaleX: -1 }] },
  week: { flexDirection: 'row', gap: 4 },
  cell: { ...centred, flex: 1, height: 40 },
  day: { ...centred, width: 40, height: 40, borderRadius: 20 },
  highlighted: { backgroundColor: brand.primary },
});
