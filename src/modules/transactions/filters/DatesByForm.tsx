import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';

import { FilterPage } from './FilterPage';
import { type DateFilter, dateFilterType, filterLabels } from './filterOptions';
import { RangeCalendar } from './RangeCalendar';
import { useFilter } from './useFilter';

/** The page on which the patient selects a date or a range of dates. */
export function DatesByForm({ onBack }: { onBack: () => void }) {
  const [filter, setFilter] = useFilter('date');
  const { filterType } = filter;
  /** The first day of a range whose last day the patient hasn't selected yet. */
  const [rangeStart, setRangeStart] = useState<string>();

  function selectDay(day: string) {
    const isRangeEnd = !!rangeStart && rangeStart <= day;
    setFilter({ filterType, dates: isRangeEnd ? [rangeStart, day] : [day] });
    const isRangeStart = filterType === dateFilterType.RANGE && !isRangeEnd;
    setRangeStart(isRangeStart ? day : undefined);
  }
  function clearDates(newFilterType: DateFilter['filterType']) {
    setRangeStart(undefined);
    setFilter({ filterType: newFilterType, dates: [] });
  }

  const filterTypeButtons = (
    <View key="filterTypes" role="radiogroup" aria-label="Kind of range" style={styles.filterTypes}>
      {filterLabels.map((label) => {
        const isSelected = label === filterType;
        return (
          <Button
            key={label}
            role="radio"
            aria-checked={isSelected}
            xClass={isSelected ? 'directoryFilterSelected' : 'directoryFilter'}
            style={styles.filterType}
            title={label}
            onPress={() => clearDates(label)}
          />
        );
      })}
    </View>
  );
  return (
    <FilterPage
      title="Date Range"
      onBack={onBack}
      onClear={() => clearDates(filterType)}
      rows={[filterTypeButtons, <RangeCalendar key="calendar" filter={filter} onPress={selectDay} />]}
    />
  );
}

const styles = StyleSheet.create({ filterTypes: { flexDirection: 'row', gap: 10 }, filterType: { flex: 1 } });
