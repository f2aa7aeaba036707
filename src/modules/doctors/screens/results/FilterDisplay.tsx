import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useTimer } from '@/core/hooks/useTimer';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { ScreenNames } from '@/modules/directory/routeNames';
import { getFiltersCount } from '@/modules/directory/search/activeFilters';
import type { BookingFilters } from '@/modules/directory/types';

import { formatButtonText } from './filterTexts';

const itemFilters = [
  {
    filterKey: 'specializations',
    filterName: 'Specialty',
    analyticsName: 'SpecialtyPill',
    dataType: 'doctorSearch_specializations',
  },
  { filterKey: 'hmos', filterName: 'HMO', analyticsName: 'HMOPill', dataType: 'doctorSearch_hmos' },
] as const;

const getButtonClass = ({ isSelected }: { isSelected: boolean }) =>
  isSelected ? 'directoryFilterSelected' : 'directoryFilter';

/** The filter buttons above the search results. */
export function FilterDisplay({ filters }: { filters: BookingFilters }) {
  const navigation = useNavigation();
  const screenID = useAnalyticsScreenID();
  const filterCount = getFiltersCount(filters);
  const { scrollViewRef, handleContentSizeChange } = useScrollOnFilterChange(filters, filterCount);

  return (
    <ScrollView
      ref={scrollViewRef}
      onContentSizeChange={handleContentSizeChange}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {itemFilters.map(({ filterKey, filterName, analyticsName, dataType }) => {
        const selectedText = formatButtonText(filters[filterKey]);
        const openItemSelector = () =>
          navigation.navigate('Flow__Selectors/ItemSelector', {
            searchable: true,
            multiple: true,
            dataType,
            title: `Select ${filterName}`,
          });
        return (
          <Button
            key={filterKey}
            xClass={getButtonClass({ isSelected: selectedText !== '' })}
            title={selectedText || filterName}
            analyticsID={`${screenID}_${analyticsName}`}
            onPress={openItemSelector}
          />
        );
      })}
      <Button
        xClass={getButtonClass({ isSelected: filterCount > 0 })}
        title="More filters"
        analyticsID={`${screenID}_FiltersPill`}
        onPress={() => navigation.navigate(ScreenNames.SearchFilter)}
      />
    </ScrollView>
  );
}

/** After the filters change, the row waits this many milliseconds for the new buttons before it scrolls. */
const scrollDelay = 600;

const scrollToStart = (row: ComponentRef<typeof ScrollView> | null) => row?.scrollTo({ x: 0, animated: true });

type ButtonRow = { width: number; filterCount: number };

function getScrollTarget(previousRow: ButtonRow, newRow: ButtonRow): 'start' | 'end' | undefined {
  if (newRow.filterCount !== previousRow.filterCount) return 'start';
  if (newRow.width === previousRow.width) return undefined;
  return newRow.width > previousRow.width ? 'start' : 'end';
}

/** Scrolls the row of filter buttons to its start or end when the filters change. */
function useScrollOnFilterChange(filters: BookingFilters, filterCount: number) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const fallbackTimer = useTimer();
  const previousRowRef = useRef<ButtonRow>({ width: 0, filterCount });

  // If the width of the row changes, `handleContentSizeChange` stops this timer and scrolls the row instead.
  useEffect(() => {
    fallbackTimer.start(scrollDelay, () => scrollToStart(scrollViewRef.current));
  }, [fallbackTimer, filters]);

  const handleContentSizeChange = (width: number) => {
    const newRow = { width, filterCount };
    const scrollTarget = getScrollTarget(previousRowRef.current, newRow);
    previousRowRef.current = newRow;
    if (!scrollTarget) return;
    fallbackTimer.stop();
    if (scrollTarget === 'end') scrollViewRef.current?.scrollToEnd({ animated: true });
    else scrollToStart(scrollViewRef.current);
  };
  return { scrollViewRef, handleContentSizeChange };
}

const styles = StyleSheet.create({ row: { alignItems: 'center', gap: 5, paddingHorizontal: 20 } });
