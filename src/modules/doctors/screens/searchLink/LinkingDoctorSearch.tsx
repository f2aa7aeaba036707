import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { openTab } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { useQuery } from '@/core/reading/useQuery';
import { TabScreenNames } from '@/core/screenNames';
import { ScreenNames } from '@/modules/directory/routeNames';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData } from '@/modules/directory/service';

import { getLinkFilters } from './getLinkFilters';

/** Opens when the patient follows a link to a search. The search results replace this screen. */
export function LinkingDoctorSearch({ route: { params } }: ScreenProps<'Flow__Linking/LinkingDoctorSearch'>) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isLoaded, hasFailed } = useQuery(() => getReferenceData(), []);
  const filters = useMemo(() => (isLoaded ? getLinkFilters(params) : undefined), [isLoaded, params]);
  const linkError = filters ? undefined : 'Filter may be invalid.';
  const loadError = hasFailed ? 'Failed to load content.' : undefined;
  const errorMessage = isLoaded ? linkError : loadError;

  useEffect(() => {
    if (!filters || !isFocused) return;
    const openRoutes = navigation.getState()?.routes;
    const wereResultsOpen = openRoutes?.some(({ name }) => name === ScreenNames.SearchResults);
    navigation.goBack();
    openSearchResults(filters, {}, { isFromLink: true });
    // Replace search results that were already open, because their search bar still contains the previous text.
    if (wereResultsOpen) navigationRef.dispatch(StackActions.replace(ScreenNames.SearchResults, { searchText: '' }));
  }, [filters, isFocused, navigation]);

  return (
    <View style={styles.container}>
      {errorMessage ? (
        <>
          <Text role="heading" xClass={['_headerBold', 'textCenter']}>
            {errorMessage}
          </Text>
          <Button xClass="btn004Blue" title="Go back home" onPress={() => openTab(TabScreenNames.Home)} />
        </>
      ) : (
        <ActivityIndicator />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 20,
    backgroundColor: 'white',
  },
});
