import type { ComponentType, ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { BAR_HEIGHT, rightSideAdjust, TopBarComponent } from '@/core/screen/TopBar';

import {
  AutismGround,
  CheckSign,
  CircleBirdie,
  CircleOutline,
  InfinitySign,
  STIGround,
  shadowed,
} from '../components/artwork';
import { type PlacedFlower, ThemeAssets } from '../components/flowers';
import { type BannerID, CampaignIDThemeMapping, CampaignText, colorsOf, type WomensHealthID } from '../constants';
import { type HeaderProps, useHeaderVerticalTranspose } from './useHeaderVerticalTranspose';

export const CampaignIDHeaderMap: Record<BannerID, ComponentType<HeaderProps>> = {
  '25RW': WomensHealthCampaignHeader,
  '25HTP': WomensHealthCampaignHeader,
  '25MPREG': WomensHealthCampaignHeader,
  '25EMW': WomensHealthCampaignHeader,
  '25STI': STIACampaignHeader,
  '25AUT': AACampaignHeader,
};

function WomensHealthCampaignHeader(props: HeaderProps) {
  const bannerID = props.bannerID as WomensHealthID;
  const { heading, subheading } = CampaignText[bannerID];
  const { bannerColor, textColor: color } = colorsOf(bannerID);
  const { flowerOne, flowerTwo, flowerThree } = ThemeAssets[CampaignIDThemeMapping[bannerID]];
  const motion = useHeaderVerticalTranspose(props);
  const flower = ({ source: Flower, place, size, rotation = 0 }: PlacedFlower) => (
    <Animated.View
      style={{
        ...place,
        position: 'absolute',
        width: size,
        height: size,
        transform: [...motion.flower, { rotate: `${rotation}deg` }],
      }}
    >
      <Flower />
    </Animated.View>
  );
  const ground = (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: bannerColor }]}>
      {flower(flowerOne)}
      {flower(flowerThree)}
    </View>
  );
  return (
    <Collapsing {...props} title={heading} color={color} ground={ground} spaceBelow={26}>
      <Text role="heading" xClass="_displayBold" style={[styles.heading, { color }]}>
        {heading}
      </Text>
      <View style={styles.narrow}>
        {flower(flowerTwo)}
        <Text xClass="_subheadRegular" style={{ color }}>
          {subheading}
        </Text>
      </View>
    </Collapsing>
  );
}

function STIACampaignHeader(props: HeaderProps) {
  const white = shadowed();
  return (
    <Collapsing {...props} title="STI Awareness" ground={<STIGround />}>
      <CheckSign />
      <Text role="heading" xClass="_displayBold" style={white}>
        Get yourself checked.
      </Text>
      <View>
        <CircleOutline style={{ bottom: -75, right: -136 }} />
        <Text xClass="Body1" style={white}>
          Sexually transmitted infections are actually not always sexual in nature.
        </Text>
        <Text xClass="Body2" style={white}>
          Break the stigma. Take control of your health.
        </Text>
      </View>
    </Collapsing>
  );
}

function AACampaignHeader(props: HeaderProps) {
  const white = shadowed('#1476C8');
  return (
    <Collapsing {...props} title="Autism Awareness" ground={<AutismGround />}>
      <InfinitySign />
      <View>
        <CircleBirdie size={230} style={{ bottom: -50, right: -50 }} />
        <Text role="heading" xClass="_displayBold" style={white}>
          Autism Awareness
        </Text>
      </View>
      <View>
        <CircleOutline style={{ bottom: -138, right: -136 }} />
        <Text xClass="Body1" style={white}>
          Early support and guidance can help your child thrive in their own unique way.
        </Text>
        <Text xClass="Body2" style={white}>
          Take that step with your family today.
        </Text>
      </View>
    </Collapsing>
  );
}

type CollapsingProps = HeaderProps & {
  title: string;
  /** Of the title; without one the whole bar is white. */
  color?: string;
  ground: ReactNode;
  spaceBelow?: number;
  children: ReactNode;
};

/** Lies over the list and lets touches through, so that the list also scrolls from here. */
function Collapsing({ title, color, ground, spaceBelow = 20, children, ...header }: CollapsingProps) {
  const motion = useHeaderVerticalTranspose(header);
  return (
    <>
      <Animated.View
        onLayout={({ nativeEvent }) => header.onHeight(nativeEvent.layout.height)}
        style={[styles.band, motion.band]}
      >
        {ground}
        <Animated.View
          style={[
            styles.words,
            { marginTop: BAR_HEIGHT + motion.finalTopInset, paddingBottom: spaceBelow },
            motion.words,
          ]}
        >
          {children}
        </Animated.View>
      </Animated.View>
      <TopBarComponent
        headType="back"
        tailType={color ? 'logo' : 'logoWhite'}
        buttonProps={color ? undefined : { fill: 'white' }}
        rightSideStyle={rightSideAdjust}
        rootContainerStyle={styles.bar}
      >
        <Animated.View aria-hidden style={[styles.title, motion.title]}>
          <Text xClass={['Title3', 'textCenter']} numberOfLines={2} style={{ color: color ?? 'white' }}>
            {title}
          </Text>
        </Animated.View>
      </TopBarComponent>
    </>
  );
}

const pinned = { position: 'absolute', top: 0, left: 0, right: 0 } as const;

const styles = StyleSheet.create({
  bar: pinned,
  title: { maxWidth: '100%' },
  band: { ...pinned, overflow: 'hidden', pointerEvents: 'none' },
  words: { minHeight: 150, justifyContent: 'flex-end', gap: 8, paddingTop: 26, paddingHorizontal: 16 },
  heading: { zIndex: 1 },
  narrow: { alignSelf: 'flex-start', marginRight: 40 },
});
