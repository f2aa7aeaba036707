import { useNavigation, useRoute } from '@react-navigation/native';
import CurrentLocation from '@tabler/icons/outline/current-location.svg';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { attribution, type PlaceSuggestion } from '@/platform/map/placeService';
import { Language } from '@/texts/Language';

import type { ItemSelectorSettingsFactory, RowProps } from '../items/types';
import { getReturnTarget } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { getPlaces } from './lookups';
import type { MapLocationParams } from './types';

/**
 * Lets the patient search for a place in the item selector (a screen with a list). A press on a place opens the map.
 * The map returns the confirmed location to the screen that opened the item selector.
 */
export const Geolocation: ItemSelectorSettingsFactory<'Geolocation', PlaceSuggestion> = (screen) => {
  async function fetchSuggestions() {
    const { searchString } = screen.state;
    const searchText = searchString.trim();
    const suggestions = searchText ? await getPlaces(searchText).catch(() => undefined) : [];
    const hasFailed = !suggestions;
    const isLatestSearch = searchString === screen.state.searchString;
    if (isLatestSearch) {
      // The error needs no `message`, because the screen has its own text for failed requests.
      const errorObject = hasFailed ? {} : undefined;
      screen.setState({ filteredData: suggestions ?? [], errorObject });
    }
    // Show the screen after the first search. `ready` then stays true during later searches.
    screen.setState({ ready: true });
  }

  const { currentValue, search } = screen.params;
  return {
    defaultData: { searchable: true, ready: false, searchString: currentValue?.address || search || '' },
    headerBottomComponent: CurrentLocationButton,
    renderItem: SuggestionRow,
    keyExtractor: ({ placeID }) => placeID,
    ListFooterComponent: Attribution,
    onSearch: fetchSuggestions,
    retry: fetchSuggestions,
    didMount: fetchSuggestions,
  };
};

function useOpenMap() {
  const navigation = useNavigation();
  const { params: listParams = {} } = useRoute();
  return (mapParams: MapLocationParams) => {
    // With these params, the map returns the location to the screen that opened this list, and not to the list.
    const returnParams = getReturnTarget(listParams);
    navigation.navigate(ScreenNames.MapLocation, { ...returnParams, ...mapParams });
  };
}

function CurrentLocationButton() {
  const openMap = useOpenMap();
  return (
    <Touchable onPress={() => openMap({ needCurrentLocation: true })} style={[styles.row, styles.currentLocation]}>
      <CurrentLocation aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />
      <Text xClass="Body1" numberOfLines={1}>
        {Language.get('txt911')}
      </Text>
    </Touchable>
  );
}

function SuggestionRow({ item: suggestion }: RowProps<PlaceSuggestion>) {
  const openMap = useOpenMap();
  return (
    <Touchable onPress={() => openMap({ locationItem: suggestion })} style={styles.row}>
      <Text xClass="Body1" numberOfLines={1}>
        {suggestion.address || suggestion.fullText}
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
  currentLocation: { marginBottom: -10 },
  attribution: { alignSelf: 'flex-end', paddingTop: 10 },
});
