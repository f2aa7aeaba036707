/*
 * Renders a fixed table of hours as a heading, a weekday line and a weekend line per entry, in a
 * large or a small text style. The result is a bare array without a container, so the parent
 * decides the spacing between the sections, as `OperationalHours` does.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { withTimezoneNote } from '@/core/dates/philippineTime';

/**
 * `heading` is also the React key, so it must be unique. `weekendHours` starts with its own
 * preposition, because the sentence below adds none.
 */
const sections = [
  { heading: 'Operational Hours', weekdayHours: '24 hours', weekendHours: 'from 8:00 AM - 5:00 PM' },
  { heading: 'Same Day Delivery Cut-off', weekdayHours: 'No Cut-offs', weekendHours: 'at 4:00 PM' },
];

/** Shows the opening hours of Tessaline's own pharmacy, and the latest time to order for a delivery on the same day. */
export function Pharmacy35Hours({ type }: { type?: 'expanded' | 'compact' }) {
  // Any other value, including a missing `type`, gives the compact style.
  const isExpanded = type === 'expanded';
  const textProps = isExpanded
    ? ({ xClass: 'Paragraph1' } as const)
    : ({ xClass: 'Label1', style: styles.smallText } as const);
  return sections.map(({ heading, weekdayHours, weekendHours }) => (
    <View key={heading}>
      <Text xClass={isExpanded ? ['Paragraph1', 'bold'] : 'Hyperlink6'}>{withTimezoneNote(heading)}</Text>
      <Text {...textProps}>
        Monday to Friday{' '}
        <Text xClass={[textProps.xClass, 'bold', isExpanded && 'underline']} style={styles.highlightedText}>
          {weekdayHours}
        </Text>
      </Text>
      <Text {...textProps}>Weekends & Holidays {weekendHours}</Text>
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
