import { type ComponentType, memo, useState } from 'react';
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { type AdvertisedProps, useAdvertisementViews } from '@/core/logging/advertisements';
import { NeedRecommendationCard } from '@/modules/healthAssistant/components/NeedRecommendationCard';
import { AvailableODDoctorsCard } from '@/modules/onDemand/components/AvailableODDoctorsCard';

import { cardsInView, carouselLayout, gap } from './carouselLayout';
import { HPDiscountForCarousel, HPExpressForCarousel } from './labCards';

type Card = { id: string; Card: ComponentType<AdvertisedProps> };

const everywhere: Card[] = [
  { id: 'vx_20231025_01_odDoctors', Card: memo(AvailableODDoctorsCard) },
  { id: 'vx_20231025_01_chatbot', Card: memo(NeedRecommendationCard) },
];
const expressLane: Card = { id: 'vx_hpexpress_20250318_01', Card: memo(HPExpressForCarousel) };
const discount: Card = { id: 'vx_hp_20230615_01', Card: memo(HPDiscountForCarousel) };

type Props = ScrollVisibility & {
  /** Where it stands, for analytics. */
  _viewSource?: string;
  /** The parent's margin, into which the row reaches. */
  bleedSize?: number;
  /** Leaves the partner laboratory's card out. */
  hideVuvuziziz?: boolean;
  /** Whether it is in sight, where the parent knows. */
  isSeen?: boolean;
};

/** Other ways to get care, card by card. */
export function DirectoryCardsCarousel(props: Props) {
  const { _viewSource, bleedSize = 16, hideVuvuziziz } = props;
  const hasExpressLane = useFeatureFlagSelector((flags) => flags.app_vxhpexpress);
  const cards = hideVuvuziziz ? everywhere : [...everywhere, hasExpressLane ? expressLane : discount];
  const source = _viewSource ? `Midsection_${_viewSource}` : 'Midsection';
  const layout = carouselLayout(useWindowDimensions().width, bleedSize, cards.length);

  // Between two cards none is in view, and the dots stay as they were.
  const [restingAt, setRestingAt] = useState(0);
  const inView = cardsInView(layout, restingAt);
  const follow = (offset: number) => {
    const now = cardsInView(layout, offset);
    if (now.length && now.join() !== inView.join()) setRestingAt(offset);
  };

  const { viewRef, isSeen, toggle } = useIsElemVisibleInScrollView(props);
  const seenIDs = props.isSeen || isSeen ? inView.map((index) => cards[index]?.id).join() : '';
  useAdvertisementViews(seenIDs, source);

  return (
    <View ref={viewRef} onLayout={toggle}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        pagingEnabled={Platform.OS !== 'ios'}
        snapToOffsets={layout.offsets}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.x)}
        style={{ margin: -bleedSize }}
        contentContainerStyle={{ paddingRight: bleedSize }}
      >
        {cards.map(({ id, Card }, index) => (
          // A browser snaps to a child's edge, so each brings the margin along and overlaps the one before.
          <View key={id} style={[styles.place, { paddingLeft: bleedSize, marginLeft: index ? gap - bleedSize : 0 }]}>
            <View style={[styles.card, { width: layout.cardWidth }]}>
              <Card _viewSource={source} _viewADID={id} />
            </View>
          </View>
        ))}
      </ScrollView>
      <View aria-hidden style={styles.dots}>
        {cards.map(({ id }, index) => (
          <View key={id} style={[styles.dot, inView.includes(index) && styles.marked]} />
        ))}
      </View>
    </View>
  );
}

const { primary, gray200 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  place: { flexGrow: 1, paddingVertical: 16, pointerEvents: 'box-none' },
  card: { flexGrow: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 20 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: gray200 },
  marked: { backgroundColor: primary },
});
