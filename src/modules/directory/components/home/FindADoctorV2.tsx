import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { calculateHorizontalTileWidth } from '@/components/layout/tileWidths';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { Row__Divider } from '@/components/widgets/dividers/Divider';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { logEvent } from '@/core/logging/logging';
import { useAppSelector } from '@/core/store/useAppSelector';
import { DirectoryCardsCarousel } from '@/modules/doctors/components/carousel/DirectoryCardsCarousel';
import { SearchBar } from '@/modules/doctors/components/SearchBar';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { SearchPlaceHolder } from '../../constants';
import { createFilters } from '../../pages/createFilters';
import { type DirectoryListId, DirectoryPages, homeListIds } from '../../pages/DirectoryPages';
import { dataCreator, getGridLayout, type ListRow, type ScreenRow } from '../../pages/gridRows';
import { useReferenceLists } from '../../pages/useReferenceLists';
import { ScreenNames } from '../../routeNames';
import { openSearchResults } from '../../search/openSearchResults';
import type { ReferenceItem } from '../../types';
import { Row__HasImageItems, Row__HorizontalItems, Row__TextOnlyItems } from '../tiles/rows';
import { useVisibleRows } from '../tiles/useVisibleRows';
import { Row__SectionHeader } from './Row__SectionHeader';

const horizontalPadding = 20;
const initialVisibleRows = 6;

function searchForItem(item: ReferenceItem, listId: DirectoryListId) {
  logEvent('Click')({ origin: DirectoryPages[listId].cardAnalyticsId, name: item.name });
  openSearchResults(createFilters(item, listId), { searchText: '' });
}

const getListProps = ({ items, listId, textOnly }: ListRow) => ({
  items,
  listId,
  textOnly,
  onPressItem: searchForItem,
});

/** The home screen of the doctor directory. */
export function FindADoctorV2() {
  const { width: screenWidth } = useWindowDimensions();
  const { loading, failed, fetchData } = useReferenceLists();
  const referenceLists = useAppSelector(
    ({ Booking }) => Object.fromEntries(homeListIds.map((listId) => [listId, Booking[listId]])),
    shallowEqual,
  );
  const [expandedListId, setExpandedListId] = useState<DirectoryListId>();
  const { isVisible, onViewableItemsChanged } = useVisibleRows({ initialRowCount: initialVisibleRows });
  const { columnCount, tileSize: gridTileSize } = getGridLayout(screenWidth);
  const horizontalLayout = calculateHorizontalTileWidth(screenWidth - horizontalPadding);
  const rows = useMemo(
    () => dataCreator(referenceLists, columnCount, expandedListId),
    [referenceLists, columnCount, expandedListId],
  );
  const hasSections = rows.some(({ type }) => type === 'sectionHeader');

  function renderRow({ item: row, index }: { item: ScreenRow; index: number }) {
    switch (row.type) {
      case 'searchButton':
        return <Row__SearchButton />;
      case 'divider':
        return <Row__Divider />;
      case 'cardsCarousel':
        return (
          <View style={styles.carousel}>
            <DirectoryCardsCarousel
              _viewSource="findADoctor"
              hideVuvuziziz
              bleedSize={horizontalPadding}
              isSeen={isVisible(index)}
            />
          </View>
        );
      case 'sectionHeader': {
        const { listId, isBelowExpandedSection } = row;
        const isExpanded = listId === expandedListId;
        const toggleSection = () => setExpandedListId(isExpanded ? undefined : listId);
        return (
          <Row__SectionHeader
            listId={listId}
            isExpanded={isExpanded}
            isBelowExpandedSection={isBelowExpandedSection}
            onToggle={toggleSection}
          />
        );
      }
      case 'textOnlyItems':
        return <Row__TextOnlyItems {...getListProps(row)} />;
      case 'hasImageItems':
        return <Row__HasImageItems {...getListProps(row)} isVisible={isVisible(index)} tileSize={gridTileSize} />;
      case 'horizontalItems':
        return (
          <Row__HorizontalItems
            {...getListProps(row)}
            index={index}
            isVisible={isVisible(index)}
            tileSize={horizontalLayout.tileWidth}
            tileCount={horizontalLayout.tileCount}
          />
        );
    }
  }

  return (
    <FlatList
      data={rows}
      keyExtractor={({ id }) => id}
      renderItem={renderRow}
      onViewableItemsChanged={onViewableItemsChanged}
      // An expanded section adds many rows, so render fewer of the rows outside the viewport.
      windowSize={expandedListId ? 5 : undefined}
      refreshControl={<RefreshControl refreshing={loading} onRefresh={fetchData} />}
      ListFooterComponent={
        <>
          {failed && !hasSections && (
            <View style={styles.error}>
              <ProblemNote message="Failed to load content." onRetry={fetchData} isRetrying={loading} />
            </View>
          )}
          <BottomBarFiller />
        </>
      }
      contentContainerStyle={styles.content}
    />
  );
}

function Row__SearchButton() {
  const navigation = useNavigation();
  return (
    <SearchBar
      text={SearchPlaceHolder}
      isPlaceHolder
      analyticsID="DoctorsFindDoctor_SearchInput"
      containerStyle={styles.searchBar}
      onPressBar={() => navigation.navigate(ScreenNames.DoctorSearch)}
    />
  );
}

const styles = StyleSheet.create({
  content: { gap: 10, paddingVertical: 20 },
  carousel: { paddingHorizontal: horizontalPadding },
  searchBar: { paddingVertical: 0 },
  error: { alignItems: 'center', gap: 10, paddingHorizontal: horizontalPadding },
});
