import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { FlashList, type FlashListProps } from '@/components/layout/FlashList';
import type { PreparedHit } from '@/modules/directory/types';

import { DoctorSearchResultCard } from './DoctorSearchResultCard';
import type { Origin } from './useDoctorCard';

type Props = Origin & { hits: readonly PreparedHit[] } & Omit<FlashListProps<PreparedHit>, 'data' | 'renderItem'>;

const keyOf = ({ _source: { doctorid, usertag }, _id }: PreparedHit) => `Doctor ID: ${doctorid ?? usertag ?? _id}`;

const keepsNoPlace = { disabled: true };

/** Cards of doctors, of which only those near the screen exist. */
export function DoctorCardList({ hits, _bookingSession, _recommendedSpecializations, _referrer, ...list }: Props) {
  const card = useCallback(
    ({ item }: { item: PreparedHit }) => (
      <View style={styles.row}>
        <DoctorSearchResultCard
          data={item._source}
          extraData={item._setup}
          {...{ _bookingSession, _recommendedSpecializations, _referrer }}
        />
      </View>
    ),
    [_bookingSession, _recommendedSpecializations, _referrer],
  );
  return (
    <FlashList
      data={hits}
      keyExtractor={keyOf}
      renderItem={card}
      maintainVisibleContentPosition={keepsNoPlace}
      {...list}
    />
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 20, paddingBottom: 20 } });
