import { useNavigation, useRoute } from '@react-navigation/native';
import CurrentLocation from '@tabler/icons/outline/current-location.svg';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { attribution, type PlaceSuggestion } from '@/platform/map/placeService';
import { Language } from '@/texts/Language';

import type { ItemModifier, RowProps } from '../items/types';
import { forwardSelectorRequest } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { getPlaces } from './lookups';
import type { MapLocationParams } from './types';

/** Finds a place by its name. The map answers the caller. */
export const Geolocation: ItemModifier<'Geolocation', PlaceSuggestion> = (host) => {
  async function searchResult() {
    const { searchString } = host.state;
    const places = searchString.trim() ? await getPlaces(searchString.trim()).catch(() => undefined) : [];
    if (searchString === host.state.searchString) {
      host.setState({ filteredData: places ?? [], errorObject: places ? undefined : {} });
    }
    host.setState({ ready: true });
  }

  const { currentValue, search } = host.params;
  return {
    defaultData: { searchable: true, ready: false, searchString: currentValue?.address || search || '' },
    headerBottomComponent: GeolocationHeader,
    renderItem: GeolocationItem,
    keyExtractor: ({ placeID }) => placeID,
    ListFooterComponent: Attribution,
    onSearch: searchResult,
    retry: searchResult,
    didMount: searchResult,
  };
};

function useOpenMap() {
  const navigation = useNavigation();
  const { params = {} } = useRoute();
  return (start: MapLocationParams) =>
    navigation.navigate(ScreenNames.MapLocation, { ...forwardSelectorRequest(params), ...start });
}

function GeolocationHeader() {
  const openMap = useOpenMap();
  return (
    <Touchable onPress={() => openMap({ needCurrentLocation: true })} style={[styles.row, styles.header]}>
      <CurrentLocation aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />
      <Text xClass="Body1" numberOfLines={1}>
        {Language.get('txt911')}
      </Text>
    </Touchable>
  );
}

function GeolocationItem({ item }: RowProps<PlaceSuggestion>) {
  const openMap = useOpenMap();
  return (
    <Touchable onPress={() => openMap({ locationItem: item })} style={styles.row}>
      <Text xClass="Body1" numberOfLines={1}>
        {item.address || item.fullText}
      </Text>
    </Touchable>
  );
}

const Attribution = () => (
  <Text xClass={['Label1', 'gray600']} style={styles.attribution}>
    {attribution}
  </Text>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    borderBottomWidth: 1,
    borderBottomColor: Theme.Colors.brand.gray50,
  },
  header: { marginBottom: -10 },
  attribution: { alignSelf: 'flex-end', paddingTop: 10 },
});
