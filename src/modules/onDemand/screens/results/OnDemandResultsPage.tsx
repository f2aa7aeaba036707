/*
 * Lists the available doctors of one specialty, with tabs to switch to another. `useODResults`
 * holds the selection and runs the search; the page turns that state into rows, or into a
 * placeholder when there are none. Tab presses, pulling to refresh and retrying all go back to the
 * hook.
 */
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { DoctorSuggestionRenderItem } from '../../components/DoctorSuggestionRenderItem';
import { EmptyODResults } from './EmptyODResults';
import { useODResults } from './useODResults';

export function OnDemandResultsPage({ route }: ScreenProps<'OnDemand/Results'>) {
  // `selectedID` only seeds the hook's state, so later changes to the route parameters do not move
  // the selection. Without it, the first specialty is selected.
  const { specialties, specialty, selectSpecialty, search, isSearching, hits } = useODResults(route.params?.selectedID);
  // The order matters: `hits` is also missing during a first search, so testing for failure first
  // would show the error too early. An empty array is truthy and therefore no failure; it leads to
  // `EmptyODResults`. Without a specialty no search runs, so missing hits are no failure then
  // either.
  const renderListPlaceholder = () => {
    if (isSearching) return <ActivityIndicator size="large" />;
    const hasFailed = specialty && !hits;
    if (hasFailed) return <ProblemNote message="The doctors could not be loaded." onRetry={search} />;
    return <EmptyODResults specialty={specialty} />;
  };
  // The refresh control spins only above existing rows. With none, the placeholder already shows a
  // spinner, and there would be two.
  return (
    <PlainScreen title="Doctors Available Now" topBarType="default" disableScroll ready>
      <TabMenu
        menus={specialties}
        selectedID={specialty?.id}
        titleExtractor={({ title }) => title}
        onPress={({ id }) => selectSpecialty(id)}
      />
      <FlatList
        // With a new key, the list starts at the top when the patient selects another specialty.
        key={specialty?.id}
        data={hits}
        keyExtractor={({ _id, _source }, index) => _id ?? _source.usertag ?? `${index}`}
        renderItem={({ item }) => <DoctorSuggestionRenderItem doctorItem={item} campaignID={specialty?.odBookingID} />}
        initialNumToRender={4}
        refreshControl={<RefreshControl refreshing={isSearching && Boolean(hits?.length)} onRefresh={search} />}
        ListEmptyComponent={<View style={styles.empty}>{renderListPlaceholder()}</View>}
        contentContainerStyle={styles.list}
        tabIndex={0}
      />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 16, padding: 20 },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
});
