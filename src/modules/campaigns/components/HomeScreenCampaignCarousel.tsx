/*
 * Shows a horizontal row of campaign cards and reports which of them are in view. Each scroll
 * event turns the scroll offset into a joined string of advertisement ids, and the view logger
 * receives that string only while the carousel itself counts as visible. The `cards` table
 * supplies both the drawn widths and the numbers for the visibility arithmetic, so no card is
 * measured at run time. A press on a card goes through `CampaignCard` to `openCampaign`.
 */
import Arrow from '@tabler/icons/outline/arrow-narrow-right.svg';
import { memo, type ReactNode, useState } from 'react';
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ScalingPanel } from '@/components/shadow/ScalingPanel';
import { Text } from '@/components/text/StyledText';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useLogAdvertisementViews } from '@/core/logging/advertisements';

import { type BannerID, BannerIDs } from '../constants';
import { openCampaign } from '../openCampaign';
import {
  AutismBackground,
  CheckSign,
  CircleBirdie,
  CircleOutline,
  createShadowedTextStyle,
  InfinitySign,
  STIBackground,
} from './artwork';

/**
 * The row layout and the `left` values in `cards` both use this gap. If they differed, the
 * visibility arithmetic would drift away from what is drawn.
 */
const cardGap = 10;
/**
 * Has its own name because the second card starts after it: 188 + 10 = 198.
 */
const autismCardWidth = 188;
/** `left` is the distance from the left edge of the first card. */
const cards = [
  { adid: 'vx_25AUT_20250425_01', Card: memo(AutismAwarenessCampaign), left: 0, width: autismCardWidth },
  { adid: 'vx_25STI_20250425_01', Card: memo(STIAwarenessCampaign), left: autismCardWidth + cardGap, width: 200 },
];

/** A card counts as visible if at least this part of its width is in the viewport. */
const minVisibleFraction = 0.4;

/**
 * Works in the coordinates of `cards`, where 0 is the left edge of the first card. With a viewport
 * from -16 to 264, the second card (198 to 398) shows 66 of its 200 points, less than the required
 * 80, so only the first id is returned. With a right edge of 374 it shows 176 points and both ids
 * are returned.
 */
function getVisibleIds(viewportLeft: number, viewportRight: number): string {
  const visibleCards = cards.filter(({ left, width }) => {
    // The result is negative for a card that is completely outside the viewport, which fails the
    // test below without a special case.
    const visibleWidth = Math.min(viewportRight, left + width) - Math.max(viewportLeft, left);
    return visibleWidth >= minVisibleFraction * width;
  });
  // A joined string compares by value, so setting the same ids again during a scroll leaves the
  // state unchanged. An array would be a new value at each scroll event.
  return visibleCards.map(({ adid }) => adid).join();
}

type Props = ScrollVisibility & {
  /** The name of the screen that contains the carousel, for analytics. */
  _viewSource?: string;
  /** The parent's padding, which the carousel covers. */
  bleedSize?: number;
  /** Whether the carousel is in the viewport. Pass either this prop or the `ScrollVisibility` props. */
  isSeen?: boolean;
};

export function HomeScreenCampaignCarousel({ _viewSource, bleedSize = 16, ...visibilityProps }: Props) {
  const { viewRef, isSeen: isInViewport, toggle: handleLayout } = useIsElemVisibleInScrollView(visibilityProps);
  const { width: viewportWidth } = useWindowDimensions();
  // The content starts with `bleedSize` of padding, so at offset 0 the viewport begins 16 points
  // to the left of the first card, at -16.
  const getVisibleIdsAt = (scrollOffset: number) => {
    const viewportLeft = scrollOffset - bleedSize;
    return getVisibleIds(viewportLeft, viewportLeft + viewportWidth);
  };
  // Undefined until the first scroll event. `??` keeps an empty string, which means that no card
  // is visible enough, from being replaced by the ids at offset 0.
  const [idsAfterScroll, setIdsAfterScroll] = useState<string>();
  const visibleIds = idsAfterScroll ?? getVisibleIdsAt(0);

  // Either source is enough: the flag from the parent or the carousel's own measurement.
  const isCarouselVisible = visibilityProps.isSeen || isInViewport;
  const viewSource = _viewSource ? `Midsection_${_viewSource}` : 'Midsection';
  useLogAdvertisementViews(isCarouselVisible ? visibleIds : '', viewSource);

  // The negative margin and the equal padding of the scroll view cancel out, so the first card
  // lines up with the heading while the cards can scroll across the parent's padding.
  return (
    <View ref={viewRef} onLayout={handleLayout} style={styles.section}>
      <Text role="heading" xClass="Title1">
        Beyond the Basics
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        pagingEnabled={Platform.OS === 'android'}
        snapToAlignment="center"
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setIdsAfterScroll(getVisibleIdsAt(nativeEvent.contentOffset.x))}
        style={{ margin: -bleedSize }}
        contentContainerStyle={{ gap: cardGap, padding: bleedSize }}
      >
        {cards.map(({ adid, Card, width }) => (
          <Card key={adid} width={width} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * As a function declaration it is hoisted, so `cards` can wrap it in `memo` further up.
 */
function AutismAwarenessCampaign({ width }: { width: number }) {
  return (
    <CampaignCard
      bannerID={BannerIDs._25AUT}
      width={width}
      title="Autism Awareness"
      subtitle="Make everyday spaces more welcoming"
    >
      <AutismBackground />
      <CircleBirdie size={168} style={{ left: 50, top: -44 }} />
      <CircleOutline style={{ left: 0, top: 0, opacity: 0.5 }} />
      <InfinitySign />
    </CampaignCard>
  );
}

function STIAwarenessCampaign({ width }: { width: number }) {
  return (
    <CampaignCard
      bannerID={BannerIDs._25STI}
      width={width}
      title={'Get Checked.\nStay Safe.'}
      subtitle="Sexually transmitted infections can be prevented."
    >
      <STIBackground />
      <CircleOutline style={{ left: -52, top: 61, opacity: 0.5 }} />
      <CheckSign />
    </CampaignCard>
  );
}

type CardProps = {
  bannerID: BannerID;
  /**
   * Comes from `cards`, so that the drawn width matches the one in the visibility arithmetic.
   */
  width: number;
  title: string;
  subtitle: string;
  /**
   * Rendered before the texts, so the artwork lies behind them.
   */
  children: ReactNode;
};

/**
 * The card has a fixed height of 200 and clips its overflow, which cuts off the circles that
 * extend past its edges. Font scaling is off because larger text could outgrow that height.
 */
const CampaignCard = ({ bannerID, width, title, subtitle, children }: CardProps) => (
  <ScalingPanel onPress={() => openCampaign(bannerID)} style={[styles.card, { width }]}>
    {children}
    <Text allowFontScaling={false} xClass="Headline3" style={styles.title}>
      {title}
    </Text>
    <Text allowFontScaling={false} xClass="Body3" style={styles.subtitle}>
      {subtitle}
    </Text>
    <View aria-hidden style={styles.arrow}>
      <Arrow width={22} height={18} viewBox="3 5 18 14" color="white" />
    </View>
  </ScalingPanel>
);

/**
 * Must be defined before `styles`, which spreads it as soon as the module loads.
 */
const shadowedText = createShadowedTextStyle();

const styles = StyleSheet.create({
  section: { gap: 16 },
  card: { height: 200, justifyContent: 'flex-end', gap: 6, padding: 12, borderRadius: 12, overflow: 'hidden' },
  title: { ...shadowedText, fontSize: 24, lineHeight: 22 },
  subtitle: { ...shadowedText, fontSize: 14, lineHeight: 15 },
  arrow: { alignSelf: 'flex-end' },
});
