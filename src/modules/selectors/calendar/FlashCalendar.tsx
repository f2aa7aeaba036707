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
  type DayId,
  type DayRules,
  getDisabledDate,
  getTodayId,
  getWeeks,
  incrementMonth,
  nextOpenDay,
  normalizeDate,
} from './days';
import { WeekdayNames } from './WeekdayNames';

export type FlashCalendarProps = DayRules & {
  /** Its month is the first that is shown, else that of the next open day. */
  selectedDate?: DayId;
  onPress?: (day: DayId) => void;
  /** Stands in the calendar's place where no weekday is allowed. */
  noDaysText?: string;
  /** The arrows stand at the two ends, not beside the month's name. */
  adjustArrowSpacing?: boolean;
};

const weekdays = DatesZeroBased.short.day;

/** One month at a time, to pick a day from. */
export function FlashCalendar(props: FlashCalendarProps) {
  const { selectedDate, onPress, adjustArrowSpacing, noDaysText, ...rules } = props;
  const today = getTodayId();
  const [month, setMonth] = useState(() => normalizeDate(selectedDate || nextOpenDay(today, rules) || today));
  const closedWay = month === normalizeDate(today) && (rules.disableFuture ? 'add' : 'sub');

  if (noDaysText && !Object.keys(rules.allowedDays ?? {}).length) {
    return (
      <Text role="alert" xClass={['Body1', 'errorColor', 'textCenter']}>
        {noDaysText}
      </Text>
    );
  }

  const arrow = (direction: 'add' | 'sub', label: string) =>
    direction === closedWay ? (
      <View style={styles.arrow} />
    ) : (
      <Touchable aria-label={label} onPress={() => setMonth(incrementMonth(month, direction))} style={styles.arrow}>
        <View style={direction === 'add' && styles.mirrored}>
          <ChevronLeft width={16} height={16} fill={brand.gray900} />
        </View>
      </Touchable>
    );

  return (
    <View role="radiogroup" aria-label="Day" style={styles.month}>
      <View style={[styles.header, adjustArrowSpacing && styles.spread]}>
        {arrow('sub', 'Previous month')}
        <Text role="heading" aria-live="polite" xClass={['Title1', 'textCenter']} style={styles.title}>
          {toInstant(month).format('MMMM YYYY')}
        </Text>
        {arrow('add', 'Next month')}
      </View>
      <WeekdayNames style={styles.week} />
      {getWeeks(month).map((week) => (
        <View key={week.join()} style={styles.week}>
          {week.map((day, weekday) => (
            <View key={weekdays[weekday]} style={styles.cell}>
              {!!day && (
                <Day
                  day={day}
                  isToday={day === today}
                  isSelected={day === selectedDate}
                  disabled={getDisabledDate(day, rules, today)}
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

type DayProps = { day: DayId; isToday: boolean; isSelected: boolean; disabled: boolean; onPress: () => void };

function Day({ day, isToday, isSelected, disabled, onPress }: DayProps) {
  const date = toInstant(day);
  const isFilled = isSelected && !disabled;
  return (
    <Touchable
      role="radio"
      aria-label={date.format(dateFormat)}
      aria-checked={isFilled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.day, isFilled && styles.selected]}
    >
      <Text xClass={[isToday ? 'Body2' : 'Body1', disabled ? 'gray200' : isFilled ? 'white' : 'rgbBlack']}>
        {date.date()}
      </Text>
    </Touchable>
  );
}

const { brand } = Theme.Colors;
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  month: { gap: 4 },
  header: { ...centred, flexDirection: 'row', gap: 24 },
  spread: { justifyContent: 'space-between' },
  // As wide as the longest name, so that an arrow stays under the finger while it pages.
  title: { minWidth: 145 },
  arrow: { width: 16, height: 16 },
  mirrored: { transform: [{ scaleX: -1 }] },
  week: { flexDirection: 'row', gap: 4 },
  cell: { ...centred, flex: 1, height: 40 },
  day: { ...centred, width: 40, height: 40, borderRadius: 20 },
  selected: { backgroundColor: brand.primary },
});
