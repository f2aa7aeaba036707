/*
 * Draws the campaign headers, which collapse while the doctor list scrolls. `CampaignIDHeaderMap`
 * chooses a component by campaign id: the women's health campaigns share one that takes its texts,
 * colors and flowers from tables, and the other campaigns have fixed content. Each variant passes
 * its background and texts to `CollapsingHeader`, which reports the measured height to the screen
 * and applies the animated styles. The variants forward their `HeaderProps` unchanged, since these
 * connect the header to the list.
 */
import type { ComponentType, ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { BAR_HEIGHT, rightSideAdjust, TopBarComponent } from '@/core/screen/TopBar';

import {
  AutismBackground,
  CheckSign,
  CircleBirdie,
  CircleOutline,
  createShadowedTextStyle,
  InfinitySign,
  STIBackground,
} from '../components/artwork';
import { type PositionedFlower, ThemeAssets } from '../components/flowers';
import {
  type BannerID,
  CampaignIDThemeMapping,
  CampaignText,
  getCampaignColors,
  type WomensHealthID,
} from '../constants';
import { type HeaderProps, useHeaderVerticalTranspose } from './useHeaderVerticalTranspose';

/**
 * The `Record` type makes the compiler ask for a header when a new id is added. The components can
 * be used here because function declarations are hoisted.
 */
export const CampaignIDHeaderMap: Record<BannerID, ComponentType<HeaderProps>> = {
  '25RW': WomensHealthCampaignHeader,
  '25HTP': WomensHealthCampaignHeader,
  '25MPREG': WomensHealthCampaignHeader,
  '25EMW': WomensHealthCampaignHeader,
  '25STI': STIACampaignHeader,
  '25AUT': AACampaignHeader,
};

function WomensHealthCampaignHeader(props: HeaderProps) {
  // The cast holds because the map uses this component only for ids that have texts and a theme.
  // With another id, the destructuring in the next line would throw.
  const bannerID = props.bannerID as WomensHealthID;
  const { heading, subheading } = CampaignText[bannerID];
  const { bannerColor, textColor } = getCampaignColors(bannerID);
  // Goes from the id to the theme and from there to the flowers: '25MPREG' leads to `yellowTheme`,
  // which has `flower6` twice and `flower5` once.
  const { flowerOne, flowerTwo, flowerThree } = ThemeAssets[CampaignIDThemeMapping[bannerID]];
  // Only the flower transforms are needed here. `CollapsingHeader` calls the hook again with the
  // same props for the other styles.
  const { flowerTransforms } = useHeaderVerticalTranspose(props);
  // The rotation comes last, so the shared transforms act along the unrotated axes. If it came
  // first, a flower turned by -150 degrees would apply them along its turned axes.
  const renderFlower = ({ source: Flower, position, size, rotation = 0 }: PositionedFlower) => (
    <Animated.View
      style={{
        ...position,
        position: 'absolute',
        width: size,
        height: size,
        transform: [...flowerTransforms, { rotate: `${rotation}deg` }],
      }}
    >
      <Flower />
    </Animated.View>
  );
  // These two flowers are positioned relative to the header, so they belong to the background and
  // don't get the animated style of the texts.
  const background = (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: bannerColor }]}>
      {renderFlower(flowerOne)}
      {renderFlower(flowerThree)}
    </View>
  );
  // The second flower is placed relative to the subheading and therefore moves with the texts. It
  // comes before the subheading's text to lie behind it, and the heading needs its `zIndex`
  // because the flower belongs to a later sibling and would otherwise be painted over it.
  return (
    <CollapsingHeader {...props} title={heading} titleColor={textColor} background={background} paddingBottom={26}>
      <Text role="heading" xClass="_displayBold" style={[styles.heading, { color: textColor }]}>
        {heading}
      </Text>
      <View style={styles.subheading}>
        {renderFlower(flowerTwo)}
        <Text xClass="_subheadRegular" style={{ color: textColor }}>
          {subheading}
        </Text>
      </View>
    </CollapsingHeader>
  );
}

/**
 * Passes no `titleColor`, so the title, the back button and the logo are white on the green
 * background.
 */
function STIACampaignHeader(props: HeaderProps) {
  const textStyle = createShadowedTextStyle();
  return (
    <CollapsingHeader {...props} title="STI Awareness" background={<STIBackground />}>
      <CheckSign />
      <Text role="heading" xClass="_displayBold" style={textStyle}>
        Get yourself checked.
      </Text>
      <View>
        <CircleOutline style={{ bottom: -75, right: -136 }} />
        <Text xClass="Body1" style={textStyle}>
          Sexually transmitted infections are actually not always sexual in nature.
        </Text>
        <Text xClass="Body2" style={textStyle}>
          Break the stigma. Take control of your health.
        </Text>
      </View>
    </CollapsingHeader>
  );
}

/**
 * Uses a blue text shadow instead of the default translucent black. Each ornament shares a `View`
 * with the text that follows it, which anchors its offsets to that text and paints it behind.
 */
function AACampaignHeader(props: HeaderProps) {
  const textStyle = createShadowedTextStyle('#1476C8');
  return (
    <CollapsingHeader {...props} title="Autism Awareness" background={<AutismBackground />}>
      <InfinitySign />
      <View>
        <CircleBirdie size={230} style={{ bottom: -50, right: -50 }} />
        <Text role="heading" xClass="_displayBold" style={textStyle}>
          Autism Awareness
        </Text>
      </View>
      <View>
        <CircleOutline style={{ bottom: -138, right: -136 }} />
        <Text xClass="Body1" style={textStyle}>
          Early support and guidance can help your child thrive in their own unique way.
        </Text>
        <Text xClass="Body2" style={textStyle}>
          Take that step with your family today.
        </Text>
      </View>
    </CollapsingHeader>
  );
}

type CollapsingHeaderProps = HeaderProps & {
  /** Shown in the top bar when the header has collapsed. */
  title: string;
  /** By default, the title, the back button and the logo are white. */
  titleColor?: string;
  /**
   * Has to fill the header absolutely. In the normal layout it would push the texts down and add
   * to the measured height.
   */
  background: ReactNode;
  /**
   * Space below the texts, 20 by default.
   */
  paddingBottom?: number;
  /**
   * The texts, aligned to the bottom of an area that is at least 150 high.
   */
  children: ReactNode;
};

/** The header ignores touches, so the list scrolls even if the patient drags the header. */
function CollapsingHeader(props: CollapsingHeaderProps) {
  const { title, titleColor, background, paddingBottom = 20, children, onHeightChange } = props;
  const { finalTopInset, headerStyle, titleStyle, textsStyle } = useHeaderVerticalTranspose(props);
  // The header starts at the top edge of the screen, under the top bar. The texts get this height
  // as their top margin, so the measured height includes the bar.
  const topBarHeight = BAR_HEIGHT + finalTopInset;
  // The top bar is a sibling of the header, not a child, because the header ignores touches and
  // the back button must react to them. It comes second and so stays visible above the background.
  // `titleColor` also acts as a switch: if it is set, the logo and the button keep their standard
  // colors.
  return (
    <>
      <Animated.View
        onLayout={({ nativeEvent }) => onHeightChange(nativeEvent.layout.height)}
        style={[styles.header, headerStyle]}
      >
        {background}
        <Animated.View style={[styles.texts, { marginTop: topBarHeight, paddingBottom }, textsStyle]}>
          {children}
        </Animated.View>
      </Animated.View>
      <TopBarComponent
        headType="back"
        tailType={titleColor ? 'logo' : 'logoWhite'}
        buttonProps={titleColor ? undefined : { fill: 'white' }}
        rightSideStyle={rightSideAdjust}
        rootContainerStyle={styles.topBar}
      >
        <Animated.View aria-hidden style={[styles.title, titleStyle]}>
          <Text xClass={['Title3', 'textCenter']} numberOfLines={2} style={{ color: titleColor ?? 'white' }}>
            {title}
          </Text>
        </Animated.View>
      </TopBarComponent>
    </>
  );
}

/**
 * Shared by the header and the top bar, which have to overlap. `as const` keeps `position` a
 * literal type, as the style types require.
 */
const atTopOfScreen = { position: 'absolute', top: 0, left: 0, right: 0 } as const;

/**
 * `header` clips the flowers and circles that extend past its edges. `subheading` is only as wide
 * as its text, so the `right` offset of its flower counts from the end of the text.
 */
const styles = StyleSheet.create({
  topBar: atTopOfScreen,
  title: { maxWidth: '100%' },
  header: { ...atTopOfScreen, overflow: 'hidden', pointerEvents: 'none' },
  texts: { minHeight: 150, justifyContent: 'flex-end', gap: 8, paddingTop: 26, paddingHorizontal: 16 },
  heading: { zIndex: 1 },
  subheading: { alignSelf: 'flex-start', marginRight: 40 },
});
