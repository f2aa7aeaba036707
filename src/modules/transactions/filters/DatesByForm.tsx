import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';

import { FilterPage } from './FilterPage';
import { RangeCalendar } from './RangeCalendar';
import { useFilter } from './useFilter';
import { type DateFilter, dateFilterType, filterLabels } from './vocabulary';

export function DatesByForm({ onBack }: { onBack: () => void }) {
  const [filter, setFilter] = useFilter('date');
  const { filterType } = filter;
  /** The start of a range that waits for its end. */
  const [start, setStart] = useState<string>();

  function pick(day: string) {
    const endsRange = start && start <= day;
    setFilter({ filterType, dates: endsRange ? [start, day] : [day] });
    setStart(filterType === dateFilterType.RANGE && !endsRange ? day : undefined);
  }
  function reset(type: DateFilter['filterType']) {
    setStart(undefined);
    setFilter({ filterType: type, dates: [] });
  }

  const kinds = (
    <View key="kinds" role="radiogroup" aria-label="Kind of range" style={styles.kinds}>
      {filterLabels.map((label) => (
        <Button
          key={label}
          role="radio"
          aria-checked={label === filterType}
          xClass={label === filterType ? 'directoryFilterSelected' : 'directoryFilter'}
          style={styles.kind}
          title={label}
          onPress={() => reset(label)}
        />
      ))}
    </View>
  );
  return (
    <FilterPage
      title="Date Range"
      onBack={onBack}
      onClear={() => reset(filterType)}
      rows={[kinds, <RangeCalendar key="calendar" filter={filter} onPress={pick} />]}
    />
  );
}

const styles = StyleSheet.create({ kinds: { flexDirection: 'row', gap: 10 }, kind: { flex: 1 } });
