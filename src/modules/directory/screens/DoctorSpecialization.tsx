/*
 * Shows one reference list from the store as a searchable grid, and closes itself if the route
 * names an unknown list. The search text and the window width determine the rows, which a
 * virtualized list renders as text tiles or image tiles. Pressing a tile turns its item into
 * search filters and opens the doctor results.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { createTextFilter } from '@/core/text';
import { SearchInputBar } from '@/modules/doctors/components/SearchInputBar';

import { Row__HasImageItems, Row__TextOnlyItems } from '../components/tiles/rows';
import { useVisibleRows } from '../components/tiles/useVisibleRows';
import { createFilters } from '../pages/createFilters';
import { type DirectoryListId, DirectoryPages, isDirectoryListId } from '../pages/DirectoryPages';
import { type GridRow, getGridLayout, individualDataCreator } from '../pages/gridRows';
import { useReferenceLists } from '../pages/useReferenceLists';
import { openSearchResults } from '../search/openSearchResults';
import type { ReferenceItem } from '../types';

/**
 * Both the list's first render and the row visibility tracking start from this number, so the two
 * agree before the list has reported which rows are on screen.
 */
const initialRowCount = 5;
const searchDelayMs = 150;

/** Shows all items of a reference list as tiles, for example all hospitals. */
export function DoctorSpecialization({ route }: ScreenProps<'Flow__NativeBooking/DirectoryHome'>) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const listId = route.params?.referenceIndex;
  // This check also narrows the type of `listId`, which `ReferenceList` needs because it uses the
  // id as a key of `DirectoryPages` and of the store. For an unknown id, nothing is rendered until
  // the effect closes the screen.
  const isKnownList = isDirectoryListId(listId);
  useEffect(() => {
    // `goBack` closes the top screen, so wait until no other screen covers this one.
    if (!isKnownList && isFocused) navigation.goBack();
  }, [isKnownList, isFocused, navigation]);
  // If a link opens another list while this screen is open, the new `key` resets the search text.
  return isKnownList ? <ReferenceList key={listId} listId={listId} /> : null;
}

/**
 * The item reaches the results screen twice: as filters that select the doctors, and as the search
 * text of the route.
 */
const searchForItem = (item: ReferenceItem, listId: DirectoryListId) =>
  openSearchResults(createFilters(item, listId), { searchText: item.name });

function ReferenceList({ listId }: { listId: DirectoryListId }) {
  const { title } = DirectoryPages[listId];
  const allItems = useAppSelector((state) => state.Booking[listId]);
  const { ready, failed, loading, fetchData } = useReferenceLists();
  const { searchText, debouncedSearchText, changeSearchText } = useSearchText();
  const { isVisible, onViewableItemsChanged } = useVisibleRows({ initialRowCount });
  const { columnCount, tileSize } = getGridLayout(useWindowDimensions().width);
  // Depends on the delayed search text, so typing a letter doesn't filter and regroup the whole
  // list at once. A new window width can change `columnCount`, which also regroups the items into
  // rows.
  const rows = useMemo(() => {
    const matchesSearch = createTextFilter(debouncedSearchText);
    // Besides the name, the `uri` and the specialty names count as searchable text. A medical
    // condition is therefore also found by the name of a specialty that treats it.
    const matchingItems = allItems.filter(({ name, uri, specializations = [] }) =>
      matchesSearch([name, uri, ...specializations].join('')),
    );
    return individualDataCreator(listId, matchingItems, columnCount);
  }, [listId, allItems, debouncedSearchText, columnCount]);

  // The list shows this only if it has no rows. After a failed fetch, items that are already in
  // the store stay usable, and a search without matches then shows the normal empty state instead
  // of the error.
  const emptyState =
    failed && !allItems.length ? (
      <View style={styles.error}>
        <ProblemNote message="Failed to load content." onRetry={fetchData} isRetrying={loading} />
      </View>
    ) : (
      <EmptyState {...EmptyStateInfo['Services Results']} />
    );

  const renderRow = ({ item: row, index }: { item: GridRow; index: number }) => {
    const listProps = { items: row.items, listId, onPressItem: searchForItem };
    // Only rows with images need the tile size and the visibility.
    if (row.type === 'textOnlyItems') return <Row__TextOnlyItems {...listProps} />;
    return <Row__HasImageItems {...listProps} isVisible={isVisible(index)} tileSize={tileSize} />;
  };

  return (
    <PlainScreen title={title} topBarType="default" ready={ready} disableScroll>
      <SearchInputBar
        value={searchText}
        onChangeText={changeSearchText}
        placeholder={`Search ${title.toLowerCase()}`}
        containerStyle={styles.searchBar}
      />
      <FlatList
        data={rows}
        keyExtractor={({ id }) => id}
        renderItem={renderRow}
        onViewableItemsChanged={onViewableItemsChanged}
        initialNumToRender={initialRowCount}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={emptyState}
        contentContainerStyle={styles.content}
      />
    </PlainScreen>
  );
}

/**
 * Keeps the text twice: the input field needs each change immediately, while the filter gets it
 * after `searchDelayMs`.
 */
function useSearchText() {
  const [searchText, setSearchText] = useState('');
  const [debouncedSearchText, setDebouncedSearchText] = useState('');
  const timer = useTimer();
  const changeSearchText = (newText: string) => {
    setSearchText(newText);
    timer.start(searchDelayMs, () => setDebouncedSearchText(newText));
  };
  return { searchText, debouncedSearchText, changeSearchText };
}

/**
 * The search bar floats above the list, and `zIndex` keeps it in front although the list is
 * rendered later. The top padding of `content` keeps the first row clear of the bar, so change it
 * together with the bar's height. `flexGrow` lets the empty state fill the screen.
 */
const styles = StyleSheet.create({
  searchBar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    paddingHorizontal: 20,
    paddingVertical: 5,
    backgroundColor: 'rgba(255, 255, 255, 0.9)',
  },
  content: { flexGrow: 1, gap: 10, paddingTop: 60, paddingBottom: 30 },
  error: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, paddingHorizontal: 20 },
});
