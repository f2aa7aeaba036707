/*
 * Renders search results as a scrolling list with one card per doctor. The params of the entry
 * point go to each card, and the remaining props go to the list itself.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { FlashList, type FlashListProps } from '@/components/layout/FlashList';
import type { DoctorSearchResult } from '@/modules/directory/types';

import { DoctorSearchResultCard } from './DoctorSearchResultCard';
import type { EntryPointParams } from './useDoctorCard';

type Props = EntryPointParams & { doctors: readonly DoctorSearchResult[] } & Omit<
    FlashListProps<DoctorSearchResult>,
    'data' | 'renderItem'
  >;

/**
 * `??` skips only null and undefined, so an empty `doctorid` would still be used as the key.
 */
const getKey = ({ _source: { doctorid, usertag }, _id }: DoctorSearchResult) =>
  `Doctor ID: ${doctorid ?? usertag ?? _id}`;

/**
 * Defined outside the component so that the list gets the same object on each render.
 */
const DISABLED = { disabled: true };

export function DoctorCardList(props: Props) {
  const { doctors, _bookingSession, _recommendedSpecializations, _referrer, ...listProps } = props;
  // The function stays the same until one of these three params changes.
  const renderCard = useCallback(
    ({ item: { _source: doctor, _setup: cardContent } }: { item: DoctorSearchResult }) => (
      <View style={styles.row}>
        <DoctorSearchResultCard
          data={doctor}
          extraData={cardContent}
          _bookingSession={_bookingSession}
          _recommendedSpecializations={_recommendedSpecializations}
          _referrer={_referrer}
        />
      </View>
    ),
    [_bookingSession, _recommendedSpecializations, _referrer],
  );
  // `listProps` comes last, so a caller can override the props above it.
  return (
    <FlashList
      data={doctors}
      keyExtractor={getKey}
      renderItem={renderCard}
      // By default, the list keeps the visible cards in place, which would hide new cards at the top.
      maintainVisibleContentPosition={DISABLED}
      {...listProps}
    />
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 20, paddingBottom: 20 } });
