/*
 * Shows the women's health block of a scrolling screen: a heading over faint flowers, a set of
 * campaign banners and, if there is one, a featured video. The scroll props that arrive for the
 * video also drive the visibility check of the banners, so both follow the same parent scroll
 * view. A single advertisement id covers all the banners, and it is handed to the logger only
 * while they are seen.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import { useLogAdvertisementViews } from '@/core/logging/advertisements';

import { Ornament } from './artwork';
import { CampaignBanner } from './CampaignBanner';
import { FeaturedVideo, type FeaturedVideoProps, useMainVideo } from './FeaturedVideo';
import { flower1 as Flower1, flower4 as Flower4, flower5 as Flower5 } from './flowers';

/** `outputValues` are the sizes of a banner during an animation, in which the banners grow one after the other. */
const banners = [
  { bannerID: '25RW', bannerText: 'Empower Your Reproductive Wellness', outputValues: [1, 1.25, 1, 1, 1, 1, 1, 1, 1] },
  {
    bannerID: '25HTP',
    bannerText: 'Prioritize Health Through Prevention',
    outputValues: [1, 1, 1, 1.25, 1, 1, 1, 1, 1],
  },
  {
    bannerID: '25MPREG',
    bannerText: 'Support for Healthy Mothers & Pregnancies',
    outputValues: [1, 1, 1, 1, 1, 1.25, 1, 1, 1],
  },
  {
    bannerID: '25EMW',
    bannerText: 'Promote Emotional & Mental Wellbeing',
    outputValues: [1, 1, 1, 1, 1, 1, 1, 1.25, 1],
  },
] as const;

/** On narrower windows, the four banners are in two columns. */
const minWidthForFourColumns = 600;

export function WomensHealthSection({ featuredVideoProps }: { featuredVideoProps: FeaturedVideoProps }) {
  const { scrollRef, isScrollViewParentScrolling, dimensionKey } = featuredVideoProps;
  // Picks the props that the visibility hook needs from those of the video, so the caller passes
  // them only once.
  const scrollViewProps = { scrollRef, isScrollViewParentScrolling, dimensionKey };
  // The ref and the layout callback belong to the banner row, not to the whole section. Seeing
  // just the heading or the video therefore doesn't count as a view of the banners.
  const { viewRef, isSeen: areBannersSeen, toggle: checkVisibility } = useIsElemVisibleInScrollView(scrollViewProps);
  const { width: windowWidth } = useWindowDimensions();
  // A window of exactly 600 gets four columns: 4 × 120 for the banners plus 3 × 6 for the gaps is
  // 498, which fits into the 560 left by the padding. Below 600, a basis of 40% leaves room for
  // two banners in a row, and a third one wraps.
  const bannerStyle = windowWidth < minWidthForFourColumns ? styles.halfWidth : styles.quarterWidth;
  // Only tells whether there is a video. Without this check, the caption would stand alone when
  // there is none.
  const hasVideo = !!useMainVideo();
  useLogAdvertisementViews(areBannersSeen ? 'section_womenshealth_20250324_01' : undefined, 'Midsection');

  return (
    <View>
      <GradientDivider />
      <View style={styles.content}>
        <Heading />
        <View ref={viewRef} onLayout={checkVisibility} style={styles.banners}>
          {banners.map((banner) => (
            <CampaignBanner key={banner.bannerID} {...banner} style={bannerStyle} />
          ))}
        </View>
        {hasVideo && (
          <View style={styles.textGroup}>
            <Text xClass={['Label2', 'uppercase', 'gray400']}>Video you might have missed</Text>
            <FeaturedVideo {...featuredVideoProps} collapsed hideAuthor hideSectionTitle />
          </View>
        )}
      </View>
      <GradientDivider />
    </View>
  );
}

/**
 * Has no props, so `memo` spares it the renders that visibility changes cause in the section. The
 * ornaments come before the texts and are therefore painted behind them.
 */
const Heading = memo(() => (
  <>
    <Ornament style={styles.flowersTopRight}>
      <Flower1 width={150} height={150} style={{ marginTop: -55, marginRight: -50 }} />
      <Flower5 width={70} height={70} style={{ marginTop: 60, marginRight: -25 }} />
    </Ornament>
    <Ornament style={styles.flowerLeft}>
      <Flower4 />
    </Ornament>
    <View style={styles.textGroup}>
      <Text role="heading" xClass="Title1">
        Celebrate Women's Health
      </Text>
      <Text xClass={['Body1', 'gray600']}>Connect with a trusted specialist today</Text>
    </View>
  </>
));

/**
 * The start and end points differ only in x, so the colors run from left to right along the line.
 */
const GradientDivider = memo(() => (
  <LinearGradient
    colors={['#FAEDE9', '#AFF1FF', '#FDECC9', '#95FBAE']}
    locations={[0, 0.325, 0.69, 1]}
    start={[0, 0]}
    end={[1, 0]}
    style={styles.divider}
  />
));

/**
 * `content` clips the flowers, which have negative offsets. The left flower, for example, is
 * 137.65 wide and starts at -74, so less than half of it remains. `flexBasis` in `halfWidth` is
 * 40% rather than 50% because two halves plus the gap would not fit into one row.
 */
const styles = StyleSheet.create({
  divider: { height: 1 },
  content: { gap: 16, padding: 20, overflow: 'hidden' },
  flowersTopRight: { top: 0, right: 0, width: 180, height: 255, alignItems: 'flex-end', opacity: 0.2 },
  flowerLeft: { top: 144, left: -74, width: 137.65, height: 137.65, opacity: 0.05 },
  textGroup: { gap: 6 },
  banners: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  halfWidth: { flexBasis: '40%' },
  quarterWidth: { flexBasis: 120 },
});
