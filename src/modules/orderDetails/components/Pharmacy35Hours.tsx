import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { withTimezoneNote } from '@/core/dates/philippineTime';

const sections = [
  { heading: 'Operational Hours', weekdays: '24 hours', weekends: 'from 8:00 AM - 5:00 PM' },
  { heading: 'Same Day Delivery Cut-off', weekdays: 'No Cut-offs', weekends: 'at 4:00 PM' },
];

/** Shows when Tessaline's own pharmacy is open, and until when it delivers an order on the same day. */
export function Pharmacy35Hours({ type }: { type?: 'expanded' | 'compact' }) {
  const isExpanded = type === 'expanded';
  const textProps = isExpanded
    ? ({ xClass: 'Paragraph1' } as const)
    : ({ xClass: 'Label1', style: styles.smallText } as const);
  return sections.map(({ heading, weekdays, weekends }) => (
    <View key={heading}>
      <Text xClass={isExpanded ? ['Paragraph1', 'bold'] : 'Hyperlink6'}>{withTimezoneNote(heading)}</Text>
      <Text {...textProps}>
        Monday to Friday{' '}
        <Text xClass={[textProps.xClass, 'bold', isExpanded && 'underline']} style={styles.highlightedText}>
          {weekdays}
        </Text>
      </Text>
      <Text {...textProps}>Weekends & Holidays {weekends}</Text>
    </View>
  ));
}

export const OperationalHours = () => (
  <View style={styles.sections}>
    <Pharmacy35Hours type="expanded" />
  </View>
);

const styles = StyleSheet.create({
  sections: { gap: 10 },
  smallText: { marginTop: 2 },
  highlightedText: { color: '#5753A9' },
});
