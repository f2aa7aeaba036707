import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { SearchPlaceHolder } from '@/modules/directory/constants';
import type { DirectoryDataValue } from '@/modules/directory/provider/DirectoryData';
import { ScreenNames } from '@/modules/directory/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { DoctorBookmarkToggle } from '../../components/DoctorBookmarkToggle';
import { DoctorCardList } from '../../components/DoctorCardList';
import { SearchBar } from '../../components/SearchBar';
import { FilterDisplay } from './FilterDisplay';
import { LocationIndicator } from './LocationIndicator';
import { tabs, useResults } from './useResults';

const noHits = [] as const;

/** The doctors who fit the store's filters. */
export function DoctorSearchResults({ route: { params } }: ScreenProps<typeof ScreenNames.SearchResults>) {
  const navigation = useNavigation();
  const { filters, directory, searchText, tab, chooseTab } = useResults(params);
  const { results } = directory.data;
  const hasAnswer = !directory.loading && !directory.errorMessage;

  const header = (
    <View style={styles.header}>
      <TopBarBuffer />
      <SearchBar
        text={searchText || SearchPlaceHolder}
        isPlaceHolder={!searchText}
        analyticsID="SearchResults_SearchInput"
        onPressBar={() => navigation.navigate(ScreenNames.DoctorSearch, { searchText }, { merge: true, pop: true })}
      />
      <View style={styles.kinds}>
        <View style={styles.tabs}>
          <TabMenu menus={tabs} selectedID={tab.id} onPress={chooseTab} />
        </View>
        <Button
          xClass="btn004Green"
          title="Available Now"
          analyticsID="SearchResults_OnDemandButton"
          style={styles.availableNow}
          onPress={() => navigation.navigate('OnDemand/Specialties', {})}
        />
      </View>
      <FilterDisplay filters={filters} />
      {hasAnswer && (
        <Text role="status" xClass="Body1" style={styles.count}>
          We found <Text xClass="_subheadBold">{results.total.value ?? 0}</Text> doctor(s)/provider(s) you can book
          with!
        </Text>
      )}
      {directory.isOutdated && (
        <View style={styles.outdated}>
          <LoadErrorLine contentName="The latest results" onRetry={() => directory.func__GetDoctors()} />
        </View>
      )}
    </View>
  );
  const tail = (
    <>
      <LocationIndicator locations={filters.locations} />
      <DoctorBookmarkToggle />
    </>
  );

  return (
    <PlainScreen ready disableScroll tail={tail}>
      <DoctorCardList
        hits={hasAnswer ? results.hits : noHits}
        _bookingSession={params?._bookingSession}
        _recommendedSpecializations={params?._recommendedSpecializations}
        ListHeaderComponent={header}
        ListEmptyComponent={<NoDoctors {...directory} />}
        ListFooterComponent={<NextPage {...directory} />}
        refreshControl={<RefreshControl refreshing={false} onRefresh={() => directory.func__GetDoctors()} />}
        onEndReached={directory.func__LoadMore}
        onEndReachedThreshold={0.9}
      />
    </PlainScreen>
  );
}

function NoDoctors({ loading, errorMessage, func__GetDoctors }: DirectoryDataValue) {
  return (
    <View style={styles.empty}>
      {loading ? (
        <ActivityIndicator size="large" />
      ) : (
        <Text xClass={['Body1', 'textCenter']}>{errorMessage || 'No doctors match your search.'}</Text>
      )}
      {!loading && errorMessage ? (
        <Touchable onPress={() => func__GetDoctors()} style={styles.reload}>
          <Text xClass="primaryMedium">RELOAD</Text>
        </Touchable>
      ) : null}
    </View>
  );
}

function NextPage({ loadingMore, errorLoadingMore }: DirectoryDataValue) {
  if (!loadingMore && !errorLoadingMore) return null;
  return (
    <View style={styles.footer}>
      {errorLoadingMore ? (
        <Text role="alert" xClass={['italicRed', 'textCenter']}>
          {errorLoadingMore}
        </Text>
      ) : (
        <ActivityIndicator showLogo={false} size="small" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingBottom: 20 },
  kinds: { flexDirection: 'row', alignItems: 'center', marginBottom: 15, paddingRight: 20 },
  tabs: { flex: 1, marginRight: -10 },
  availableNow: { paddingHorizontal: 12 },
  count: { marginTop: 15, paddingHorizontal: 20 },
  outdated: { marginTop: 10, paddingHorizontal: 20 },
  empty: { minHeight: 320, alignItems: 'center', justifyContent: 'center', padding: 20 },
  reload: { padding: 12 },
  footer: { paddingHorizontal: 20, paddingBottom: 20 },
});
