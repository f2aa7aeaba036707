import { useNavigation } from '@react-navigation/native';
import Flask from '@tabler/icons/outline/flask.svg';
import { LinearGradient } from 'expo-linear-gradient';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Stopwatch from 'fluentui-emoji/icons/flat/stopwatch.svg';
import Ticket from 'fluentui-emoji/icons/flat/ticket.svg';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { type AdvertisedProps, logAdvertisementOpened } from '@/core/logging/advertisements';
import { logEvent, logPress } from '@/core/logging/logging';
import { useAnalyticsScreenID } from '@/core/logging/screenID';

const labColor = '#153C70';

export function HPExpressForCarousel(props: AdvertisedProps) {
  const navigation = useNavigation();
  const open = () => {
    logAdvertisementOpened(props);
    logEvent('HPExpress_Entry')({ source: 'homescreen_banner' });
    navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HPExpress' });
  };
  return (
    <ShadowPanel onPress={open} style={styles.card}>
      <View style={styles.clipped}>
        <View style={styles.band}>
          <Text xClass={['Label2', 'gray600']} style={styles.partnership}>
            IN PARTNERSHIP WITH
          </Text>
          <LabMark />
        </View>
        <LinearGradient colors={['#E8F5FE', '#C5E7FF']} style={styles.artwork}>
          <Stopwatch aria-hidden width={148} height={153} style={styles.dial} />
          <Offer title="Express Lane" line="Book your lab tests ahead and skip the queue." />
        </LinearGradient>
      </View>
    </ShadowPanel>
  );
}

export function HPDiscountForCarousel(props: AdvertisedProps) {
  const navigation = useNavigation();
  const origin = useAnalyticsScreenID('_VuvuzizizBanner');
  const open = () => {
    logAdvertisementOpened(props);
    logPress(origin);
    navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HP/ThreeStep' });
  };
  return (
    <ShadowPanel onPress={open} style={styles.card}>
      <LinearGradient colors={['#FFF8E6', '#E8F5FE']} style={[styles.clipped, styles.artwork]}>
        <Offer title="Save on lab tests" line="Get your discount coupon in three steps." />
        <View style={styles.corner}>
          <ColorIllustration picture={Microscope} badge={Ticket} ground="white" size={65} />
        </View>
        <View style={styles.signature}>
          <LabMark />
        </View>
      </LinearGradient>
    </ShadowPanel>
  );
}

const Offer = ({ title, line }: { title: string; line: string }) => (
  <View style={styles.offer}>
    <Text xClass="Headline3" style={styles.labColor}>
      {title}
    </Text>
    <Text xClass="Paragraph2">{line}</Text>
  </View>
);

const LabMark = () => (
  <View style={styles.mark}>
    <Flask aria-hidden width={20} height={20} color={labColor} />
    <Text xClass="Body2" style={styles.labColor}>
      Ve-Vuvuziziz
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { flexGrow: 1, minHeight: 182, borderRadius: 10 },
  clipped: { flexGrow: 1, overflow: 'hidden', borderRadius: 10 },
  band: {
    height: 45,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  partnership: { fontSize: 10 },
  artwork: { flexGrow: 1, justifyContent: 'center', padding: 20 },
  offer: { width: '72%', gap: 6 },
  dial: { position: 'absolute', right: -39, bottom: -64 },
  corner: { position: 'absolute', top: 14, right: 14 },
  signature: { position: 'absolute', right: 20, bottom: 16 },
  mark: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  labColor: { color: labColor },
});
