import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { Text } from '@/components/text/StyledText';

/** The first row of a calendar, with the names of the weekdays. Pass the same `style` that the rows below have. */
export const WeekdayNames = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={style}>
    {DatesZeroBased.short.day.map((weekdayName) => (
      <View key={weekdayName} style={styles.cell}>
        <Text xClass={['Body3', 'gray400']}>{weekdayName}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' } });
