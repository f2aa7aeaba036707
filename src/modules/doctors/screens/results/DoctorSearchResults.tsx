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

const noDoctors = [] as const;

export function DoctorSearchResults({ route: { params } }: ScreenProps<typeof ScreenNames.SearchResults>) {
  const navigation = useNavigation();
  const { filters, directory, searchText, selectedTab, selectTab } = useResults(params);
  const { results } = directory.data;
  const hasResults = !directory.loading && !directory.errorMessage;
  const repeatSearch = () => directory.func__GetDoctors();
  const openSearchScreen = () =>
    navigation.navigate(ScreenNames.DoctorSearch, { searchText }, { merge: true, pop: true });

  const listHeader = (
    <View style={styles.header}>
      <TopBarBuffer />
      <SearchBar
        text={searchText || SearchPlaceHolder}
        isPlaceHolder={!searchText}
        analyticsID="SearchResults_SearchInput"
        onPressBar={openSearchScreen}
      />
      <View style={styles.tabsAndButton}>
        <View style={styles.tabs}>
          <TabMenu menus={tabs} selectedID={selectedTab.id} onPress={selectTab} />
        </View>
        <Button
          xClass="btn004Green"
          title="Available Now"
          analyticsID="SearchResults_OnDemandButton"
          style={styles.availableNowButton}
          onPress={() => navigation.navigate('OnDemand/Specialties', {})}
        />
      </View>
      <FilterDisplay filters={filters} />
      {hasResults && (
        <Text role="status" xClass="Body1" style={styles.resultCount}>
          We found <Text xClass="_subheadBold">{results.total.value ?? 0}</Text> doctor(s)/provider(s) you can book
          with!
        </Text>
      )}
      {directory.isOutdated && (
        <View style={styles.refreshError}>
          <LoadErrorLine contentName="The latest results" onRetry={repeatSearch} />
        </View>
      )}
    </View>
  );
  const topBarButtons = (
    <>
      <LocationIndicator locations={filters.locations} />
      <DoctorBookmarkToggle />
    </>
  );

  return (
    <PlainScreen ready disableScroll tail={topBarButtons}>
      <DoctorCardList
        doctors={hasResults ? results.hits : noDoctors}
        _bookingSession={params?._bookingSession}
        _recommendedSpecializations={params?._recommendedSpecializations}
        ListHeaderComponent={listHeader}
        ListEmptyComponent={<EmptyResults {...directory} />}
        ListFooterComponent={<NextPageStatus {...directory} />}
        refreshControl={<RefreshControl refreshing={false} onRefresh={repeatSearch} />}
        onEndReached={directory.func__LoadMore}
        onEndReachedThreshold={0.9}
      />
    </PlainScreen>
  );
}

/** Replaces the list while the search is running, after an error, and if no doctors match. */
function EmptyResults({ loading, errorMessage, func__GetDoctors }: DirectoryDataValue) {
  if (loading) {
    return (
      <View style={styles.emptyResults}>
        <ActivityIndicator size="large" />
      </View>
    );
  }
  return (
    <View style={styles.emptyResults}>
      <Text xClass={['Body1', 'textCenter']}>{errorMessage || 'No doctors match your search.'}</Text>
      {errorMessage ? (
        <Touchable onPress={() => func__GetDoctors()} style={styles.reloadButton}>
          <Text xClass="primaryMedium">RELOAD</Text>
        </Touchable>
      ) : null}
    </View>
  );
}

function NextPageStatus({ loadingMore, errorLoadingMore }: DirectoryDataValue) {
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
  tabsAndButton: { flexDirection: 'row', alignItems: 'center', marginBottom: 15, paddingRight: 20 },
  tabs: { flex: 1, marginRight: -10 },
  availableNowButton: { paddingHorizontal: 12 },
  resultCount: { marginTop: 15, paddingHorizontal: 20 },
  refreshError: { marginTop: 10, paddingHorizontal: 20 },
  emptyResults: { minHeight: 320, alignItems: 'center', justifyContent: 'center', padding: 20 },
  reloadButton: { padding: 12 },
  footer: { paddingHorizontal: 20, paddingBottom: 20 },
});
