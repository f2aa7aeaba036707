/*
 * Shows one measurement as a tile, with a badge for its change. The strings arrive already
 * formatted with their units, so nothing is calculated here. Without data the tile shows a gray
 * dash and no badge. The badge is exported for use outside the tile and can then take another
 * colour.
 */
import TrendingUpIcon from '@tabler/icons/outline/trending-up.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { paleBlue } from '../colors';
import type { VitalDisplayData } from './vitalDisplayData';

type Props = { title: string; vitalDisplay?: VitalDisplayData; onPress?: () => void };

/** A tile with a measurement, for example "Height" with "90.10 cm" and the change since the previous measurement. */
export const VitalDisplay = ({ title, vitalDisplay = {}, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.tile}>
    <Text xClass={['Body3', 'gray400']}>{title}</Text>
    <View style={styles.values}>
      <Text xClass={vitalDisplay.value ? 'Body2' : ['Body2', 'gray400']}>{vitalDisplay.value ?? '-'}</Text>
      <VitalDeltaBadge vitalDisplay={vitalDisplay} />
    </View>
  </Touchable>
);

type BadgeProps = { vitalDisplay: VitalDisplayData; customColor?: string };

/** Shows the change since the previous measurement. Renders nothing if the value is unchanged. */
export function VitalDeltaBadge({ vitalDisplay, customColor: color = Theme.Colors.brand.dodgerblue }: BadgeProps) {
  const { deltaValue, deltaMultiplier } = vitalDisplay;
  // A first measurement has no `deltaValue`. An unchanged one has a text such as "0.00 kg", so
  // only the multiplier 0 hides the badge.
  if (!deltaValue || !deltaMultiplier) return null;
  // The text has its own minus sign. Going from 9 kg to 8.5 kg gives "-0.50 kg" with multiplier
  // -1, and only the icon is turned.
  const hasDecreased = deltaMultiplier < 0;
  return (
    <View style={styles.badge}>
      <View aria-hidden style={hasDecreased && styles.pointingDown}>
        <TrendingUpIcon width={14} height={14} color={color} />
      </View>
      <Text xClass="Label2" style={{ color }}>
        {deltaValue}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    gap: 4,
    padding: 12,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.gray100,
    backgroundColor: 'white',
  },
  values: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 20,
    backgroundColor: paleBlue,
  },
  pointingDown: { transform: [{ rotate: '180deg' }] },
});
