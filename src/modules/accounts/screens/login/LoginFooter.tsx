/*
 * Stacks a support warning, one row for each entry of `features`, and the version. The rows are
 * plain views that take their texts and icon from the list and don't react to presses, so a
 * feature is added or changed in the list alone.
 */
import { StyleSheet, View } from 'react-native';

import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { SupportWarning } from '@/core/support/SupportWarning';

import { VersionComponent } from './VersionComponent';

/**
 * The rows appear in this order. Each title is also the React key of its row, so no two entries
 * may share one.
 */
const features = [
  {
    title: 'Book',
    subtitle: 'Easily connect with your doctors',
    iconPath: 'M4 6h16v14H4zM4 10.5h16M8 3.5v4M16 3.5v4M9 15.5l2 2 4-4',
  },
  {
    title: 'Consult',
    subtitle: 'Visit your doctor or consult online',
    iconPath: 'M6 3v6a4 4 0 0 0 8 0V3M10 13v3a4.5 4.5 0 0 0 9 0v-3M21 11a2 2 0 1 1-4 0a2 2 0 0 1 4 0',
  },
  {
    title: 'Order',
    subtitle: 'Your medicine delivered to you',
    iconPath: 'M4.5 12.5l8-8a4.9 4.9 0 0 1 7 7l-8 8a4.9 4.9 0 0 1-7-7M8.5 8.5l7 7',
  },
];

/** Introduces the app's main features to new patients. */
export const LoginFooter = () => (
  <View style={styles.footer}>
    <SupportWarning />
    {features.map((feature) => (
      <FeatureRow key={feature.title} {...feature} />
    ))}
    <VersionComponent />
  </View>
);

/**
 * The prop types are taken from the list, so that both change together.
 */
const FeatureRow = ({ title, subtitle, iconPath }: (typeof features)[number]) => (
  <View style={styles.row}>
    <View style={styles.circle}>
      <LineIcon path={iconPath} width={24} height={24} fill={Theme.Colors.brand.primary} />
    </View>
    <View style={styles.texts}>
      <Text xClass="Body2">{title}</Text>
      <Text xClass={['Body3', 'gray400']}>{subtitle}</Text>
    </View>
  </View>
);

/**
 * `flexGrow` lets the background fill the height that the parent has left over, and `flexShrink`
 * lets long texts wrap beside the circle. The circle's radius is half its width.
 */
const styles = StyleSheet.create({
  footer: {
    flexGrow: 1,
    gap: Theme.Spacing.BASE,
    padding: Theme.Spacing.LARGE,
    backgroundColor: Theme.Colors.brand.background,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.BASE },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderRadius: 24,
    backgroundColor: Theme.Colors.brand.white,
  },
  texts: { flexShrink: 1 },
});
