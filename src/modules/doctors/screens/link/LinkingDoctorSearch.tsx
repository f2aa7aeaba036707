import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';
import { openTab } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { TabScreenNames } from '@/core/screenNames';
import { ScreenNames } from '@/modules/directory/routeNames';
import { openResults } from '@/modules/directory/search/openResults';
import { getReferenceData } from '@/modules/directory/service';
import type { BookingFilters } from '@/modules/directory/types';

import { filtersOfLink } from './filtersOfLink';

/** Gives way to the results that a link asks for. */
export function LinkingDoctorSearch({ route: { params } }: ScreenProps<'Flow__Linking/LinkingDoctorSearch'>) {
  const navigation = useNavigation();
  const isInFront = useInFront();
  const ask = useNewest();
  const [outcome, setOutcome] = useState<BookingFilters | string>();

  useEffect(() => {
    const isNewest = ask();
    setOutcome(undefined);
    void getReferenceData()
      .then(
        () => filtersOfLink(params) ?? 'Filter may be invalid.',
        () => 'Failed to load content.',
      )
      .then((found) => isNewest() && setOutcome(found));
  }, [params, ask]);

  useEffect(() => {
    if (typeof outcome !== 'object' || !isInFront) return;
    const wereOpen = navigation.getState()?.routes.some(({ name }) => name === ScreenNames.SearchResults);
    navigation.goBack();
    openResults(outcome, {}, { isFromLink: true });
    // Results that were open already would keep the words of their own search.
    if (wereOpen) navigationRef.dispatch(StackActions.replace(ScreenNames.SearchResults, { searchText: '' }));
  }, [outcome, isInFront, navigation]);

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
