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
import { DirectoryPages, isPageIndex, type PageIndex } from '../pages/DirectoryPages';
import { gridFor, individualDataCreator } from '../pages/gridRows';
import { useReferenceLists } from '../pages/useReferenceLists';
import { openSearchResults } from '../search/openSearchResults';
import type { ReferenceItem } from '../types';

/** One of the directory's lists, whole, as tiles to search by. Links lead here. */
export function DoctorSpecialization({ route }: ScreenProps<'Flow__NativeBooking/DirectoryHome'>) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const index = route.params?.referenceIndex;
  const isKnown = isPageIndex(index);
  useEffect(() => {
    if (!isKnown && isFocused) navigation.goBack();
  }, [isKnown, isFocused, navigation]);
  // A second link may name another list.
  return isKnown ? <Page key={index} index={index} /> : null;
}

const onPressCategoryItem = (item: ReferenceItem, index: PageIndex) =>
  openSearchResults(createFilters(item, index), { searchText: item.name });

function Page({ index }: { index: PageIndex }) {
  const { title } = DirectoryPages[index];
  const list = useAppSelector((state) => state.Booking[index]);
  const { ready, failed, loading, fetchData } = useReferenceLists();
  const { typed, type, searched } = useSearchText();
  const { isVisible, onViewableItemsChanged } = useVisibleRows(5);
  const { columns, side } = gridFor(useWindowDimensions().width);
  const rows = useMemo(() => {
    const fits = createTextFilter(searched);
    const found = list.filter(({ name, uri, specializations = [] }) => fits([name, uri, ...specializations].join('')));
    return individualDataCreator(index, found, columns);
  }, [index, list, searched, columns]);

  const nothing =
    failed && !list.length ? (
      <View style={styles.failure}>
        <ProblemNote message="Failed to load content." onRetry={fetchData} isRetrying={loading} />
      </View>
    ) : (
      <EmptyState {...EmptyStateInfo['Services Results']} />
    );

  return (
    <PlainScreen title={title} topBarType="default" ready={ready} disableScroll>
      <SearchInputBar
        value={typed}
        onChangeText={type}
        placeholder={`Search ${title.toLowerCase()}`}
        containerStyle={styles.search}
      />
      <FlatList
        data={rows}
        keyExtractor={({ id }) => id}
        renderItem={({ item: { type, data }, index: place }) => {
          const items = { data, dataID: index, onPressCategoryItem };
          if (type === 'textOnlyItems') return <Row__TextOnlyItems {...items} />;
          return <Row__HasImageItems {...items} shouldShow={isVisible(place)} tileDimensions={side} />;
        }}
        onViewableItemsChanged={onViewableItemsChanged}
        initialNumToRender={5}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={nothing}
        contentContainerStyle={styles.content}
      />
    </PlainScreen>
  );
}

function useSearchText() {
  const [typed, setTyped] = useState('');
  const [searched, setSearched] = useState('');
  const timer = useTimer();
  const type = (text: string) => {
    setTyped(text);
    timer.start(150, () => setSearched(text));
  };
  return { typed, type, searched };
}

const styles = StyleSheet.create({
  search: {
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
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, paddingHorizontal: 20 },
});
