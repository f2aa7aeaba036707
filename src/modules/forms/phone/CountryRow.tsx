import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { Country } from './countries';
import { Flag } from './Flag';

/** With the gap to the next row. */
export const rowHeight = 58;
const gap = 4;

type Props = { country: Country; isChosen: boolean; onPress: () => void };

export function CountryRow({ country, isChosen, onPress }: Props) {
  const { countryCode, name, callingCode } = country;
  return (
    <Touchable
      aria-current={isChosen}
      accessibilityState={{ selected: isChosen }}
      onPress={onPress}
      style={[styles.row, isChosen && styles.chosen]}
    >
      <Flag countryCode={countryCode} />
      <Text numberOfLines={2} xClass="flexShrink">
        {name}
        {!!callingCode && <Text xClass="gray400"> (+{callingCode})</Text>}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: rowHeight - gap,
    marginBottom: gap,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'transparent',
  },
  chosen: { borderColor: Theme.Colors.brand.dodgerblue },
});
