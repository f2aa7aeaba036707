import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useTimer } from '@/core/hooks/useTimer';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { ScreenNames } from '@/modules/directory/routeNames';
import { getFiltersCount } from '@/modules/directory/search/activeFilters';
import type { BookingFilters } from '@/modules/directory/types';

import { formatPillText } from './filterTexts';

const itemPills = [
  {
    filterKey: 'specializations',
    filterName: 'Specialty',
    analyticsName: 'SpecialtyPill',
    dataType: 'doctorSearch_specializations',
  },
  { filterKey: 'hmos', filterName: 'HMO', analyticsName: 'HMOPill', dataType: 'doctorSearch_hmos' },
] as const;

const getPillClass = ({ isSelected }: { isSelected: boolean }) =>
  isSelected ? 'directoryFilterSelected' : 'directoryFilter';

/** The filter pills above the search results. A pill opens the item selector, which updates the search filters. */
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
      {itemPills.map(({ filterKey, filterName, analyticsName, dataType }) => {
        const selectedText = formatPillText(filters[filterKey]);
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
            xClass={getPillClass({ isSelected: selectedText !== '' })}
            title={selectedText || filterName}
            analyticsID={`${screenID}_${analyticsName}`}
            onPress={openItemSelector}
          />
        );
      })}
      <Button
        xClass={getPillClass({ isSelected: filterCount > 0 })}
        title="More filters"
        analyticsID={`${screenID}_FiltersPill`}
        onPress={() => navigation.navigate(ScreenNames.SearchFilter)}
      />
    </ScrollView>
  );
}

/** Milliseconds between a change of the filters and scrolling the row. The new pills have to render first. */
const scrollDelay = 600;

/**
 * Scrolls the row of pills to its start when the filters change. If the row has become narrower and the number of
 * filters is unchanged, scrolls to the end of the row.
 */
function useScrollOnFilterChange(filters: BookingFilters, filterCount: number) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const timer = useTimer();
  const previousRowRef = useRef({ width: 0, filterCount });

  // If the new filters change the width of the row, `handleContentSizeChange` scrolls the row and stops this timer.
  // Otherwise, the timer scrolls the row.
  useEffect(() => {
    timer.start(scrollDelay, () => scrollViewRef.current?.scrollTo({ x: 0, animated: true }));
  }, [timer, filters]);

  const handleContentSizeChange = (width: number) => {
    const previousRow = previousRowRef.current;
    previousRowRef.current = { width, filterCount };
    const hasSameFilterCount = previousRow.filterCount === filterCount;
    if (hasSameFilterCount && width === previousRow.width) return;
    // The row scrolls now, so the timer must not scroll it again.
    timer.stop();
    const hasBecomeNarrower = width < previousRow.width;
    if (hasSameFilterCount && hasBecomeNarrower) scrollViewRef.current?.scrollToEnd({ animated: true });
    else scrollViewRef.current?.scrollTo({ x: 0, animated: true });
  };
  return { scrollViewRef, handleContentSizeChange };
}

const styles = StyleSheet.create({ row: { alignItems: 'center', gap: 5, paddingHorizontal: 20 } });
