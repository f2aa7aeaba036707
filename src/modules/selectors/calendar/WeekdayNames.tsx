import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { Text } from '@/components/text/StyledText';

/** The row above a month's days; its style is that of a week's row. */
export const WeekdayNames = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={style}>
    {DatesZeroBased.short.day.map((name) => (
      <View key={name} style={styles.cell}>
        <Text xClass={['Body3', 'gray400']}>{name}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' } });
