/*
 * Draws a campaign button that pulses in a loop and opens its campaign when pressed. `bannerID`
 * selects a theme, which supplies the colour and flower, while `outputValues` becomes the frames
 * that `Looping` plays. One loop takes 3750 ms: a 750 ms lead-in, then 3000 ms spread evenly over
 * the given scales.
 */
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import { memo, useMemo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Looping } from '@/components/widgets/motion/Looping';

import { CampaignIDThemeMapping, type WomensHealthID } from '../constants';
import { openCampaign } from '../openCampaign';
import { Ornament } from './artwork';
import { CampaignBannerThemes } from './flowers';

const pauseMs = 750;
const scalingMs = 3000;
const totalMs = pauseMs + scalingMs;

/**
 * `offset` is the share of the loop that has passed, from 0 to 1: 750 ms gives 750 / 3750 = 0.2.
 */
const createFrame = (time: number, scale: number) => ({
  offset: time / totalMs,
  scale,
  opacity: 1,
  // While the banner is enlarged, it covers the other banners.
  zIndex: scale * 1000,
});

type Props = {
  bannerID: WomensHealthID;
  bannerText: string;
  /** The banner's scale over time. 1 is the normal size. */
  outputValues: readonly number[];
  style?: ViewStyle;
};

export const CampaignBanner = memo(function CampaignBanner({ bannerID, bannerText, outputValues, style }: Props) {
  const themeName = CampaignIDThemeMapping[bannerID];
  // `bannerColor` has to be a six-digit hex colour, because two opacity digits are appended to it
  // for the border and the shadow.
  const { bannerColor, flowerSource: Flower, flowerOpacity } = CampaignBannerThemes[themeName];
  // The last two digits of a colour such as "#FF508A26" are its opacity.
  const borderColor = `${bannerColor}26`;
  // A new array in each render of the parent would defeat both `memo` and this cache, so callers
  // should pass a constant one.
  const frames = useMemo(() => {
    // Four scales give steps of 3000 / 3 = 1000 ms and frames at 750, 1750, 2750 and 3750 ms, so
    // the last offset is 1. At least two scales are needed, because one would divide by zero.
    const stepMs = scalingMs / (outputValues.length - 1);
    const scalingFrames = outputValues.map((scale, index) => createFrame(pauseMs + index * stepMs, scale));
    return [createFrame(0, 1), ...scalingFrames];
  }, [outputValues]);

  return (
    <Looping frames={frames} duration={totalMs} style={[styles.container, style]}>
      <ShadowPanel
        onPress={() => openCampaign(bannerID)}
        style={[styles.panel, { boxShadow: `0 1px 6px ${bannerColor}33` }]}
      >
        <View style={[styles.content, { borderColor }]}>
          <Ornament style={{ ...styles.flower, opacity: flowerOpacity }}>
            <Flower />
          </Ornament>
          <View style={styles.flowerCenter} />
          <Text xClass="Body5" allowFontScaling={false} style={{ color: bannerColor }}>
            {bannerText}
          </Text>
        </View>
        <Ornament style={{ ...styles.arrow, borderColor }}>
          <ChevronRight width={6} height={6} viewBox="5 5 14 14" color={bannerColor} strokeWidth={3.5} />
        </Ornament>
      </ShadowPanel>
    </Looping>
  );
});

const styles = StyleSheet.create({
  container: { flexGrow: 1, minWidth: 120, minHeight: 50 },
  panel: { flexGrow: 1, borderRadius: 8 },
  content: {
    flexGrow: 1,
    justifyContent: 'center',
    paddingVertical: 8,
    paddingLeft: 10,
    paddingRight: 16,
    borderRadius: 8,
    borderBottomWidth: 1,
    overflow: 'hidden',
    backgroundColor: 'white',
  },
  flower: { top: -8, right: -8, width: 36, height: 36 },
  flowerCenter: {
    position: 'absolute',
    top: 5.5,
    right: 7,
    width: 7,
    height: 7,
    borderRadius: 4,
    backgroundColor: 'white',
  },
  arrow: {
    top: 3,
    right: -3,
    width: 12,
    height: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 1,
    borderBottomWidth: 2,
    backgroundColor: 'white',
  },
});
