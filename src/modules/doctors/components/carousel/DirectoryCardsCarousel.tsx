import { type ComponentType, memo, useState } from 'react';
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { type AdvertisedProps, useLogAdvertisementViews } from '@/core/logging/advertisements';
import { NeedRecommendationCard } from '@/modules/healthAssistant/components/NeedRecommendationCard';
import { AvailableODDoctorsCard } from '@/modules/onDemand/components/AvailableODDoctorsCard';

import { cardGap, createCarouselLayout, getVisibleIndexes } from './carouselLayout';
import { HPDiscountForCarousel, HPExpressForCarousel } from './labCards';

/** The id identifies the card in analytics. */
type CarouselCard = { id: string; Card: ComponentType<AdvertisedProps> };

const commonCards: CarouselCard[] = [
  { id: 'vx_20231025_01_odDoctors', Card: memo(AvailableODDoctorsCard) },
  { id: 'vx_20231025_01_chatbot', Card: memo(NeedRecommendationCard) },
];
const labExpressCard: CarouselCard = { id: 'vx_hpexpress_20250318_01', Card: memo(HPExpressForCarousel) };
const labDiscountCard: CarouselCard = { id: 'vx_hp_20230615_01', Card: memo(HPDiscountForCarousel) };

type Props = ScrollVisibility & {
  /** The name of the screen or section that contains the carousel, for analytics. */
  _viewSource?: string;
  /** The padding of the parent component. The carousel covers this padding to reach the edges of the screen. */
  bleedSize?: number;
  /** Hides the card of the partner laboratory. */
  hideVuvuziziz?: boolean;
  /** Whether the carousel is in the viewport. Pass either this prop or the `ScrollVisibility` props. */
  isSeen?: boolean;
};

/** Cards that suggest other ways to get care, such as on-demand consultations or laboratory tests. */
export function DirectoryCardsCarousel(props: Props) {
  const { _viewSource, bleedSize = 16, hideVuvuziziz } = props;
  const hasLabExpress = useFeatureFlagSelector((flags) => flags.app_vxhpexpress);
  const labCard = hasLabExpress ? labExpressCard : labDiscountCard;
  const cards = hideVuvuziziz ? commonCards : [...commonCards, labCard];
  const source = _viewSource ? `Midsection_${_viewSource}` : 'Midsection';

  const { width: windowWidth } = useWindowDimensions();
  const layout = createCarouselLayout({ windowWidth, bleedSize, cardCount: cards.length });
  // To avoid unnecessary renders, this offset only changes when other cards become visible.
  const [scrollOffset, setScrollOffset] = useState(0);
  const visibleIndexes = getVisibleIndexes(layout, scrollOffset);
  const handleScroll = (newOffset: number) => {
    const newIndexes = getVisibleIndexes(layout, newOffset);
    // If no card is visible enough, the page indicator stays at the previous card.
    if (!newIndexes.length) return;
    const hasChanged = newIndexes.join() !== visibleIndexes.join();
    if (hasChanged) setScrollOffset(newOffset);
  };

  const { viewRef, isSeen: isInViewport, toggle: handleLayout } = useIsElemVisibleInScrollView(props);
  const isCarouselVisible = props.isSeen || isInViewport;
  const visibleIds = visibleIndexes.map((index) => cards[index]?.id).join();
  useLogAdvertisementViews(isCarouselVisible ? visibleIds : '', source);

  return (
    <View ref={viewRef} onLayout={handleLayout}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        // On iOS, `snapToOffsets` only works without `pagingEnabled`.
        pagingEnabled={Platform.OS !== 'ios'}
        snapToOffsets={layout.cardOffsets}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => handleScroll(nativeEvent.contentOffset.x)}
        style={{ margin: -bleedSize }}
        contentContainerStyle={{ paddingRight: bleedSize }}
      >
        {cards.map(({ id, Card }, index) => (
          // With `pagingEnabled`, browsers align this view with the left edge of the screen. The padding keeps the card
          // away from this edge, and the negative margin keeps the gap between two cards at `cardGap`.
          <View
            key={id}
            style={[styles.paddedCard, { paddingLeft: bleedSize, marginLeft: index === 0 ? 0 : cardGap - bleedSize }]}
          >
            <View style={[styles.card, { width: layout.cardWidth }]}>
              <Card _viewSource={source} _viewADID={id} />
            </View>
          </View>
        ))}
      </ScrollView>
      <View aria-hidden style={styles.dots}>
        {cards.map(({ id }, index) => (
          <View key={id} style={[styles.dot, visibleIndexes.includes(index) && styles.activeDot]} />
        ))}
      </View>
    </View>
  );
}

const { primary, gray200 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  paddedCard: { flexGrow: 1, paddingVertical: 16, pointerEvents: 'box-none' },
  card: { flexGrow: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 20 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: gray200 },
  activeDot: { backgroundColor: primary },
});
