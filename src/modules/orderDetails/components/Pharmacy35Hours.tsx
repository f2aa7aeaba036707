import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { withTimezoneNote } from '@/core/dates/philippineTime';

const groups = [
  { heading: 'Operational Hours', weekdays: '24 hours', weekends: 'from 8:00 AM - 5:00 PM' },
  { heading: 'Same Day Delivery Cut-off', weekdays: 'No Cut-offs', weekends: 'at 4:00 PM' },
];

/** When the own pharmacy works and delivers; small unless it is "expanded". */
export function Pharmacy35Hours({ type }: { type?: 'expanded' | 'compact' }) {
  const isExpanded = type === 'expanded';
  const line = isExpanded ? ({ xClass: 'Paragraph1' } as const) : ({ xClass: 'Label1', style: styles.small } as const);
  return groups.map(({ heading, weekdays, weekends }) => (
    <View key={heading}>
      <Text xClass={isExpanded ? ['Paragraph1', 'bold'] : 'Hyperlink6'}>{withTimezoneNote(heading)}</Text>
      <Text {...line}>
        Monday to Friday{' '}
        <Text xClass={[line.xClass, 'bold', isExpanded && 'underline']} style={styles.accent}>
          {weekdays}
        </Text>
      </Text>
      <Text {...line}>Weekends & Holidays {weekends}</Text>
    </View>
  ));
}

export const OperationalHours = () => (
  <View style={styles.column}>
    <Pharmacy35Hours type="expanded" />
  </View>
);

const styles = StyleSheet.create({
  column: { gap: 10 },
  small: { marginTop: 2 },
  accent: { color: '#5753A9' },
});
