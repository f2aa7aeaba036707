import ChevronLeft from '@tabler/icons/outline/chevron-left.svg';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { type DayId, getTodayId, getWeeks, incrementMonth } from '@/modules/selectors/calendar/days';
import { WeekdayNames } from '@/modules/selectors/calendar/WeekdayNames';

import { type DateFilter, dateFilterType } from './vocabulary';

type Props = { filter: DateFilter; onPress: (day: DayId) => void };

const weekdays = DatesZeroBased.short.day;
const { primary, gray900 } = Theme.Colors.brand;

/** Any month, with the days of a date filter marked. */
export function RangeCalendar(props: Props) {
  const [month, setMonth] = useState(getTodayId);
  const arrow = (direction: 'add' | 'sub', label: string, Drawing: typeof ChevronLeft) => (
    <Touchable aria-label={label} style={styles.arrow} onPress={() => setMonth(incrementMonth(month, direction))}>
      <Drawing width={24} height={24} color={gray900} />
    </Touchable>
  );

  return (
    <View>
      <View style={styles.header}>
        {arrow('sub', 'Previous month', ChevronLeft)}
        <Text role="heading" aria-live="polite" xClass="Title1">
          {toInstant(month).format('MMMM YYYY')}
        </Text>
        {arrow('add', 'Next month', ChevronRight)}
      </View>
      <WeekdayNames style={styles.week} />
      {getWeeks(month).map((week) => (
        <View key={week.join()} style={styles.week}>
          {week.map((day, weekday) =>
            day ? <Day key={day} day={day} {...props} /> : <View key={weekdays[weekday]} style={styles.cell} />,
          )}
        </View>
      ))}
    </View>
  );
}

function Day({ day, filter, onPress }: Props & { day: DayId }) {
  const mark = markOf(day, filter);
  const date = toInstant(day);
  return (
    <Pressable
      role="checkbox"
      aria-label={date.format(dateFormat)}
      aria-checked={!!mark}
      onPress={() => onPress(day)}
      style={({ pressed }) => [
        styles.cell,
        mark ?? (day === getTodayId() ? styles.today : styles.soft),
        (!!mark || pressed) && styles.filled,
      ]}
    >
      {({ pressed }) => <Text xClass={['Body1', mark || pressed ? 'white' : 'rgbBlack']}>{date.date()}</Text>}
    </Pressable>
  );
}

/** The corners of a day that the filter holds. */
function markOf(day: DayId, { filterType, dates: [first, last] }: DateFilter) {
  if (!first || day < first || day > (last ?? first)) return undefined;
  if (filterType !== dateFilterType.RANGE || first === last) return styles.round;
  if (!last) return styles.soft;
  return day === first ? styles.first : day === last ? styles.last : styles.square;
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 14 },
  arrow: { width: 24, height: 24 },
  week: { flexDirection: 'row' },
  cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' },
  filled: { backgroundColor: primary },
  today: { borderWidth: 1, borderRadius: 30, borderColor: primary },
  square: { borderRadius: 0 },
  soft: { borderRadius: 10 },
  round: { borderRadius: 30 },
  first: { borderTopLeftRadius: 30, borderBottomLeftRadius: 30 },
  last: { borderTopRightRadius: 30, borderBottomRightRadius: 30 },
});
