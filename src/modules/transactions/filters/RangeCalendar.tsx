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
import { type CalendarDate, getToday, getWeeks, incrementMonth } from '@/modules/selectors/calendar/days';
import { WeekdayNames } from '@/modules/selectors/calendar/WeekdayNames';

import { type DateFilter, dateFilterType } from './filterOptions';

type Props = { filter: DateFilter; onPress: (day: CalendarDate) => void };

const weekdayNames = DatesZeroBased.short.day;
const { primary, gray900 } = Theme.Colors.brand;

export function RangeCalendar(props: Props) {
  const [dayInShownMonth, setDayInShownMonth] = useState(getToday);
  const openPreviousMonth = () => setDayInShownMonth(incrementMonth(dayInShownMonth, 'sub'));
  const openNextMonth = () => setDayInShownMonth(incrementMonth(dayInShownMonth, 'add'));

  return (
    <View>
      <View style={styles.header}>
        <MonthButton label="Previous month" icon={ChevronLeft} onPress={openPreviousMonth} />
        <Text role="heading" aria-live="polite" xClass="Title1">
          {toInstant(dayInShownMonth).format('MMMM YYYY')}
        </Text>
        <MonthButton label="Next month" icon={ChevronRight} onPress={openNextMonth} />
      </View>
      <WeekdayNames style={styles.week} />
      {getWeeks(dayInShownMonth).map((week) => (
        <View key={week.join()} style={styles.week}>
          {week.map((day, weekday) => {
            const isOutsideMonth = !day;
            if (isOutsideMonth) return <View key={weekdayNames[weekday]} style={styles.cell} />;
            return <Day key={day} day={day} {...props} />;
          })}
        </View>
      ))}
    </View>
  );
}

type MonthButtonProps = { label: string; icon: typeof ChevronLeft; onPress: () => void };

const MonthButton = ({ label, icon: Icon, onPress }: MonthButtonProps) => (
  <Touchable aria-label={label} style={styles.monthButton} onPress={onPress}>
    <Icon width={24} height={24} color={gray900} />
  </Touchable>
);

function Day({ day, filter: selectedDates, onPress }: Props & { day: CalendarDate }) {
  const isSelected = isDaySelected(day, selectedDates);
  const borderStyle = getBorderStyle(day, selectedDates);
  const date = toInstant(day);
  return (
    <Pressable
      role="checkbox"
      aria-label={date.format(dateFormat)}
      aria-checked={isSelected}
      onPress={() => onPress(day)}
      style={({ pressed }) => [styles.cell, borderStyle, (isSelected || pressed) && styles.highlighted]}
    >
      {({ pressed }) => <Text xClass={['Body1', isSelected || pressed ? 'white' : 'rgbBlack']}>{date.date()}</Text>}
    </Pressable>
  );
}

function isDaySelected(day: CalendarDate, { dates: [firstDay, lastDay] }: DateFilter): boolean {
  return !!firstDay && firstDay <= day && day <= (lastDay ?? firstDay);
}

function getBorderStyle(day: CalendarDate, selectedDates: DateFilter) {
  const isToday = day === getToday();
  if (!isDaySelected(day, selectedDates)) return isToday ? styles.today : styles.unselected;

  const { filterType, dates } = selectedDates;
  const [firstDay, lastDay] = dates;
  const isSingleDay = filterType !== dateFilterType.RANGE || firstDay === lastDay;
  if (isSingleDay) return styles.singleDay;
  const isLastDayMissing = !lastDay;
  if (isLastDayMissing) return styles.incompleteRange;
  if (day === firstDay) return styles.rangeStart;
  return day === lastDay ? styles.rangeEnd : styles.rangeMiddle;
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 14 },
  monthButton: { width: 24, height: 24 },
  week: { flexDirection: 'row' },
  cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' },
  highlighted: { backgroundColor: primary },
  today: { borderWidth: 1, borderRadius: 30, borderColor: primary },
  unselected: { borderRadius: 10 },
  singleDay: { borderRadius: 30 },
  incompleteRange: { borderRadius: 10 },
  rangeStart: { borderTopLeftRadius: 30, borderBottomLeftRadius: 30 },
  rangeMiddle: { borderRadius: 0 },
  rangeEnd: { borderTopRightRadius: 30, borderBottomRightRadius: 30 },
});
