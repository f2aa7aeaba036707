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
import { DirectoryPages, homeSections, type PageIndex } from '../../pages/DirectoryPages';
import { dataCreator, gridFor, type ScreenRow } from '../../pages/gridRows';
import { useReferenceLists } from '../../pages/useReferenceLists';
import { ScreenNames } from '../../routeNames';
import { openSearchResults } from '../../search/openSearchResults';
import type { ReferenceItem } from '../../types';
import { Row__HasImageItems, Row__HorizontalItems, Row__TextOnlyItems } from '../tiles/rows';
import { useVisibleRows } from '../tiles/useVisibleRows';
import { Row__SectionHeader } from './Row__SectionHeader';

function onPressCategoryItem(item: ReferenceItem, dataID: PageIndex) {
  logEvent('Click')({ origin: DirectoryPages[dataID].card, name: item.name });
  openSearchResults(createFilters(item, dataID), { searchText: '' });
}

/** The directory's home: a search bar, other ways to a doctor, and a section for each thing to search by. */
export function FindADoctorV2() {
  const { width } = useWindowDimensions();
  const { loading, failed, fetchData } = useReferenceLists();
  const lists = useAppSelector(
    ({ Booking }) => Object.fromEntries(homeSections.map((index) => [index, Booking[index]])),
    shallowEqual,
  );
  const [viewingID, setViewingID] = useState<PageIndex>();
  const { isVisible, onViewableItemsChanged } = useVisibleRows(6);
  const { columns, side } = gridFor(width);
  const { tileWidth, tileCount } = calculateHorizontalTileWidth(width - 20);
  const rows = useMemo(() => dataCreator(lists, columns, viewingID), [lists, columns, viewingID]);
  const hasSections = rows.some(({ type }) => type === 'sectionHeader');

  function renderItem({ item: row, index }: { item: ScreenRow; index: number }) {
    if (row.type === 'sectionHeader') {
      const isBeingViewed = row.dataID === viewingID;
      const toggleView = () => setViewingID(isBeingViewed ? undefined : row.dataID);
      return <Row__SectionHeader {...row} isBeingViewed={isBeingViewed} toggleView={toggleView} />;
    }
    if ('data' in row) {
      const { data, dataID, textOnly } = row;
      const items = { data, dataID, textOnly, onPressCategoryItem };
      const shouldShow = isVisible(index);
      if (row.type === 'textOnlyItems') return <Row__TextOnlyItems {...items} />;
      if (row.type === 'hasImageItems')
        return <Row__HasImageItems {...items} shouldShow={shouldShow} tileDimensions={side} />;
      return <Row__HorizontalItems {...items} {...{ index, shouldShow, tileCount }} tileDimensions={tileWidth} />;
    }
    if (row.type === 'searchButton') return <Row__SearchButton />;
    if (row.type === 'divider') return <Row__Divider />;
    return (
      <View style={styles.inset}>
        <DirectoryCardsCarousel _viewSource="findADoctor" hideVuvuziziz bleedSize={20} isSeen={isVisible(index)} />
      </View>
    );
  }

  return (
    <FlatList
      data={rows}
      keyExtractor={({ id }) => id}
      renderItem={renderItem}
      onViewableItemsChanged={onViewableItemsChanged}
      windowSize={viewingID ? 5 : undefined}
      refreshControl={<RefreshControl refreshing={loading} onRefresh={fetchData} />}
      ListFooterComponent={
        <>
          {failed && !hasSections && (
            <View style={styles.failure}>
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
  inset: { paddingHorizontal: 20 },
  searchBar: { paddingVertical: 0 },
  failure: { alignItems: 'center', gap: 10, paddingHorizontal: 20 },
});
