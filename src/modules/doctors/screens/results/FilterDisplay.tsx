import { useNavigation } from '@react-navigation/native';
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useTimer } from '@/core/hooks/useTimer';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { ScreenNames } from '@/modules/directory/routeNames';
import { getFiltersCount } from '@/modules/directory/search/activeFilters';
import type { BookingFilters } from '@/modules/directory/types';

import { pillText } from './pillText';

const selectors = [
  { key: 'specializations', name: 'Specialty', id: 'SpecialtyPill', dataType: 'doctorSearch_specializations' },
  { key: 'hmos', name: 'HMO', id: 'HMOPill', dataType: 'doctorSearch_hmos' },
] as const;

const lookOf = (isSet: unknown) => (isSet ? 'directoryFilterSelected' : 'directoryFilter');

/** The pills above the results. A selector writes its choice into the filters itself. */
export function FilterDisplay({ filters }: { filters: BookingFilters }) {
  const navigation = useNavigation();
  const screenID = useAnalyticsScreenID();
  const count = getFiltersCount(filters);
  const row = useRowScrolling(filters, count);

  return (
    <ScrollView {...row} horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {selectors.map(({ key, name, id, dataType }) => (
        <Button
          key={key}
          xClass={lookOf(pillText(filters[key]))}
          title={pillText(filters[key]) || name}
          analyticsID={`${screenID}_${id}`}
          onPress={() =>
            navigation.navigate('Flow__Selectors/ItemSelector', {
              searchable: true,
              multiple: true,
              dataType,
              title: `Select ${name}`,
            })
          }
        />
      ))}
      <Button
        xClass={lookOf(count)}
        title="More filters"
        analyticsID={`${screenID}_FiltersPill`}
        onPress={() => navigation.navigate(ScreenNames.SearchFilter)}
      />
    </ScrollView>
  );
}

/** Brings the row's start into view after a change of the filters, or its end when it has become shorter. */
function useRowScrolling(filters: BookingFilters, count: number) {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const timer = useTimer();
  const last = useRef({ width: 0, count });

  // Any change of the filters counts.
  useEffect(() => timer.start(600, () => ref.current?.scrollTo({ x: 0, animated: true })), [timer, filters]);

  const onContentSizeChange = (width: number) => {
    const before = last.current.count === count ? last.current.width : 0;
    last.current = { width, count };
    if (width === before) return;
    timer.stop();
    if (width > before) ref.current?.scrollTo({ x: 0, animated: true });
    else ref.current?.scrollToEnd({ animated: true });
  };
  return { ref, onContentSizeChange };
}

const styles = StyleSheet.create({ row: { alignItems: 'center', gap: 5, paddingHorizontal: 20 } });
