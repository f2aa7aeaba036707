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

function useScrollOnFilterChange(filters: BookingFilters, filterCount: number) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const fallbackTimer = useTimer();
  const previousRowRef = useRef({ width: 0, filterCount });

  // If the new filters don't change the row's width, this timer scrolls the row. If they do, `handleContentSizeChange`
  // stops the timer and scrolls the row itself.
  useEffect(() => {
    fallbackTimer.start(scrollDelay, () => scrollToStart(scrollViewRef.current));
  }, [fallbackTimer, filters]);

  const handleContentSizeChange = (width: number) => {
    const previousRow = previousRowRef.current;
    previousRowRef.current = { width, filterCount };
    const hasNewFilterCount = filterCount !== previousRow.filterCount;
    const hasNewWidth = width !== previousRow.width;
    if (!hasNewFilterCount && !hasNewWidth) return;

    fallbackTimer.stop();
    const isNarrower = width < previousRow.width;
    const hasShorterFilterNames = isNarrower && !hasNewFilterCount;
    if (hasShorterFilterNames) scrollViewRef.current?.scrollToEnd({ animated: true });
    else scrollToStart(scrollViewRef.current);
  };
  return { scrollViewRef, handleContentSizeChange };
}

const styles = StyleSheet.create({ row: { alignItems: 'center', gap: 5, paddingHorizontal: 20 } });
