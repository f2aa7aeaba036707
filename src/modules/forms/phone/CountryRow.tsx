/*
 * Draws one country of the list as a pressable row with its flag, name and calling code. The row
 * has a fixed height, because `CountrySheet` calculates scroll positions from `COUNTRY_ROW_HEIGHT`
 * without measuring the rows. A change to the height or gap must keep that constant equal to the
 * space a row really takes.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { Country } from './countries';
import { Flag } from './Flag';

/** The height of a row, including the gap below it. */
export const COUNTRY_ROW_HEIGHT = 58;
const ROW_GAP = 4;

type Props = { country: Country; isSelected: boolean; onPress: () => void };

/**
 * The name is limited to two lines to suit the fixed height. A country without a calling code
 * shows no empty brackets.
 */
export function CountryRow({ country, isSelected, onPress }: Props) {
  const { countryCode, name, callingCode } = country;
  return (
    <Touchable
      // Browsers read `aria-current`, and phones read `accessibilityState`.
      aria-current={isSelected}
      accessibilityState={{ selected: isSelected }}
      onPress={onPress}
      style={[styles.row, isSelected && styles.selectedRow]}
    >
      <Flag countryCode={countryCode} />
      <Text numberOfLines={2} xClass="flexShrink">
        {name}
        {!!callingCode && <Text xClass="gray400"> (+{callingCode})</Text>}
      </Text>
    </Touchable>
  );
}

/**
 * The row is 54 high and has a margin of 4, which together give 58. The transparent border
 * reserves its width, so the content doesn't move when the row is selected.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: COUNTRY_ROW_HEIGHT - ROW_GAP,
    marginBottom: ROW_GAP,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'transparent',
  },
  selectedRow: { borderColor: Theme.Colors.brand.dodgerblue },
});
