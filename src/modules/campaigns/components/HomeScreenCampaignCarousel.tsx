import Arrow from '@tabler/icons/outline/arrow-narrow-right.svg';
import { memo, type ReactNode, useState } from 'react';
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ScalingPanel } from '@/components/shadow/ScalingPanel';
import { Text } from '@/components/text/StyledText';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useAdvertisementViews } from '@/core/logging/advertisements';

import { type BannerID, BannerIDs } from '../constants';
import { openCampaign } from '../openCampaign';
import { AutismGround, CheckSign, CircleBirdie, CircleOutline, InfinitySign, STIGround, shadowed } from './artwork';

const gap = 10;
const cards = [
  { adid: 'vx_25AUT_20250425_01', Card: memo(AutismAwarenessCampaign), left: 0, width: 188 },
  { adid: 'vx_25STI_20250425_01', Card: memo(STIAwarenessCampaign), left: 188 + gap, width: 200 },
];

/** The ids of the cards of which at least 40 % lies between the two edges, joined by commas. */
const cardsBetween = (from: number, to: number) =>
  cards
    .filter(({ left, width }) => Math.min(to, left + width) - Math.max(from, left) >= 0.4 * width)
    .map(({ adid }) => adid)
    .join();

type Props = ScrollVisibility & {
  _viewSource?: string;
  /** The parent's margin, into which the row reaches. */
  bleedSize?: number;
  /** Whether it is in sight, where the parent knows. */
  isSeen?: boolean;
};

export function HomeScreenCampaignCarousel({ _viewSource, bleedSize = 16, ...sight }: Props) {
  const { viewRef, isSeen, toggle } = useIsElemVisibleInScrollView(sight);
  const { width } = useWindowDimensions();
  const visibleAt = (offset: number) => cardsBetween(offset - bleedSize, offset - bleedSize + width);
  const [scrolledTo, setScrolledTo] = useState<string>();

  const source = _viewSource ? `Midsection_${_viewSource}` : 'Midsection';
  const seenIDs = sight.isSeen || isSeen ? (scrolledTo ?? visibleAt(0)) : '';
  useAdvertisementViews(seenIDs, source);

  return (
    <View ref={viewRef} onLayout={toggle} style={styles.section}>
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
        onScroll={({ nativeEvent }) => setScrolledTo(visibleAt(nativeEvent.contentOffset.x))}
        style={{ margin: -bleedSize }}
        contentContainerStyle={{ gap, padding: bleedSize }}
      >
        {cards.map(({ adid, Card, width: cardWidth }) => (
          <Card key={adid} width={cardWidth} />
        ))}
      </ScrollView>
    </View>
  );
}

function AutismAwarenessCampaign({ width }: { width: number }) {
  return (
    <CampaignCard
      bannerID={BannerIDs._25AUT}
      width={width}
      title="Autism Awareness"
      subtitle="Make everyday spaces more welcoming"
    >
      <AutismGround />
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
      <STIGround />
      <CircleOutline style={{ left: -52, top: 61, opacity: 0.5 }} />
      <CheckSign />
    </CampaignCard>
  );
}

type CardProps = { bannerID: BannerID; width: number; title: string; subtitle: string; children: ReactNode };

const CampaignCard = ({ bannerID, width, title, subtitle, children }: CardProps) => (
  <ScalingPanel onPress={() => openCampaign(bannerID)} style={[styles.card, { width }]}>
    {children}
    <Text allowFontScaling={false} xClass="Headline3" style={styles.title}>
      {title}
    </Text>
    <Text allowFontScaling={false} xClass="Body3" style={styles.subtitle}>
      {subtitle}
    </Text>
    <View aria-hidden style={styles.hint}>
      <Arrow width={22} height={18} viewBox="3 5 18 14" color="white" />
    </View>
  </ScalingPanel>
);

const styles = StyleSheet.create({
  section: { gap: 16 },
  card: { height: 200, justifyContent: 'flex-end', gap: 6, padding: 12, borderRadius: 12, overflow: 'hidden' },
  title: { ...shadowed(), fontSize: 24, lineHeight: 22 },
  subtitle: { ...shadowed(), fontSize: 14, lineHeight: 15 },
  hint: { alignSelf: 'flex-end' },
});
