import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logPress } from '@/core/logging/logging';
import type { BookingFilters } from '@/modules/directory/types';

import { LocationPinIcon } from '../../components/LocationPinIcon';
import { getItemNames } from './filterTexts';

/** Shows the locations to which the search is restricted. */
export function LocationIndicator({ locations }: Pick<BookingFilters, 'locations'>) {
  const navigation = useNavigation();
  const locationNames = getItemNames(locations).join(' | ');
  const colorName = locationNames ? 'purple' : 'gray400';

  const openLocationSelector = () => {
    logPress('SearchResults_LocationButton');
    navigation.navigate('Flow__Selectors/ItemSelector', {
      redirectToSearchFilter: true,
      searchable: true,
      dataType: 'doctorSearch_locations',
    });
  };
  return (
    <Touchable
      aria-label={locationNames ? `Location: ${locationNames}` : 'Location'}
      onPress={openLocationSelector}
      style={styles.row}
    >
      <Text numberOfLines={1} xClass={['Label2', colorName, 'textRight', 'flexShrink']}>
        {locationNames}
      </Text>
      <LocationPinIcon width={17} height={22} color={Theme.Colors.brand[colorName]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 44,
    minWidth: 44,
    maxWidth: '60%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
    paddingRight: 4,
  },
});
