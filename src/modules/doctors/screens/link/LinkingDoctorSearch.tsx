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
import { useRead } from '@/core/reading/useRead';
import { TabScreenNames } from '@/core/screenNames';
import { ScreenNames } from '@/modules/directory/routeNames';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData } from '@/modules/directory/service';

import { filtersOfLink } from './filtersOfLink';

/** Gives way to the results that a link asks for. */
export function LinkingDoctorSearch({ route: { params } }: ScreenProps<'Flow__Linking/LinkingDoctorSearch'>) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isLoaded, hasFailed } = useRead(() => getReferenceData(), []);
  const outcome = useMemo(() => {
    if (isLoaded) return filtersOfLink(params) ?? 'Filter may be invalid.';
    return hasFailed ? 'Failed to load content.' : undefined;
  }, [isLoaded, hasFailed, params]);

  useEffect(() => {
    if (typeof outcome !== 'object' || !isFocused) return;
    const wereOpen = navigation.getState()?.routes.some(({ name }) => name === ScreenNames.SearchResults);
    navigation.goBack();
    openSearchResults(outcome, {}, { isFromLink: true });
    // Results that were open already would keep the words of their own search.
    if (wereOpen) navigationRef.dispatch(StackActions.replace(ScreenNames.SearchResults, { searchText: '' }));
  }, [outcome, isFocused, navigation]);

  return (
    <View style={styles.page}>
      {typeof outcome === 'string' ? (
        <>
          <Text role="heading" xClass={['_headerBold', 'textCenter']}>
            {outcome}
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
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20, backgroundColor: 'white' },
});
