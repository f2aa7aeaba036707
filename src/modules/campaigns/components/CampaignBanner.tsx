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

/** In milliseconds: every round begins with a rest. */
const rest = 750;
const swelling = 3000;

type Props = {
  bannerID: WomensHealthID;
  bannerText: string;
  /** Its scale at even steps of the round. */
  outputValues: readonly number[];
  style?: ViewStyle;
};

export const CampaignBanner = memo(function CampaignBanner({ bannerID, bannerText, outputValues, style }: Props) {
  const { bannerColor, flowerSource: Flower, flowerOpacity } = CampaignBannerThemes[CampaignIDThemeMapping[bannerID]];
  const borderColor = `${bannerColor}26`;
  const frames = useMemo(() => {
    const frame = (offset: number, scale: number) => ({ offset, scale, opacity: 1, zIndex: scale * 1000 });
    const step = swelling / (outputValues.length - 1);
    return [
      frame(0, 1),
      ...outputValues.map((scale, place) => frame((rest + place * step) / (rest + swelling), scale)),
    ];
  }, [outputValues]);

  return (
    <Looping frames={frames} duration={rest + swelling} style={[styles.place, style]}>
      <ShadowPanel
        onPress={() => openCampaign(bannerID)}
        style={[styles.panel, { boxShadow: `0 1px 6px ${bannerColor}33` }]}
      >
        <View style={[styles.content, { borderColor }]}>
          <Ornament style={{ ...styles.flower, opacity: flowerOpacity }}>
            <Flower />
          </Ornament>
          <View style={styles.dot} />
          <Text xClass="Body5" allowFontScaling={false} style={{ color: bannerColor }}>
            {bannerText}
          </Text>
        </View>
        <Ornament style={{ ...styles.badge, borderColor }}>
          <ChevronRight width={6} height={6} viewBox="5 5 14 14" color={bannerColor} strokeWidth={3.5} />
        </Ornament>
      </ShadowPanel>
    </Looping>
  );
});

const styles = StyleSheet.create({
  place: { flexGrow: 1, minWidth: 120, minHeight: 50 },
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
  dot: { position: 'absolute', top: 5.5, right: 7, width: 7, height: 7, borderRadius: 4, backgroundColor: 'white' },
  badge: {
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
