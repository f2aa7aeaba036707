/*
 * Contains the two laboratory cards between which the carousel chooses with a feature flag. A
 * press on either card first logs the opened advertisement, using the props that the carousel
 * passes, and then opens the same instruction modal with a different `__modifierKey`. Views aren't
 * logged here, because only the carousel knows which cards are visible. Both cards share the offer
 * texts, the logo and the styles below.
 */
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

const darkBlue = '#153C70';

/** A card that explains how to book laboratory tests in advance. */
export function HPExpressForCarousel(props: AdvertisedProps) {
  const navigation = useNavigation();
  // Logging comes before the navigation, so the events are recorded while this card's screen is
  // still the current one.
  const openInstructions = () => {
    logAdvertisementOpened(props);
    // This source is constant. The place of the carousel is in `props`, which the call above
    // receives.
    logEvent('HPExpress_Entry')({ source: 'homescreen_banner' });
    navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HPExpress' });
  };
  // The stopwatch sticks out of the gradient by 39 at the right and 64 at the bottom. `overflow:
  // 'hidden'` in `cardContent` cuts it off, so 109 of its width of 148 remain. Without the
  // clipping, it would be drawn over the card's edge.
  return (
    <ShadowPanel onPress={openInstructions} style={styles.card}>
      <View style={styles.cardContent}>
        <View style={styles.partnershipRow}>
          <Text xClass={['Label2', 'gray600']} style={styles.partnershipText}>
            IN PARTNERSHIP WITH
          </Text>
          <LabLogo />
        </View>
        <LinearGradient colors={['#E8F5FE', '#C5E7FF']} style={styles.gradient}>
          <Stopwatch aria-hidden width={148} height={153} style={styles.stopwatch} />
          <OfferTexts title="Express Lane" description="Book your lab tests ahead and skip the queue." />
        </LinearGradient>
      </View>
    </ShadowPanel>
  );
}

/** A card that explains how to get a discount on the tests of the laboratory Ve-Vuvuziziz. */
export function HPDiscountForCarousel(props: AdvertisedProps) {
  const navigation = useNavigation();
  // A hook can't run inside the press handler, so the ID is determined during rendering.
  const analyticsID = useAnalyticsScreenID('_VuvuzizizBanner');
  const openInstructions = () => {
    logAdvertisementOpened(props);
    // `ShadowPanel` gets no analytics ID here, so the handler logs the press itself, in addition
    // to the advertisement event.
    logPress(analyticsID);
    navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HP/ThreeStep' });
  };
  return (
    <ShadowPanel onPress={openInstructions} style={styles.card}>
      <LinearGradient colors={['#FFF8E6', '#E8F5FE']} style={[styles.cardContent, styles.gradient]}>
        <OfferTexts title="Save on lab tests" description="Get your discount coupon in three steps." />
        <View style={styles.topRight}>
          <ColorIllustration picture={Microscope} badge={Ticket} blobColor="white" size={65} />
        </View>
        <View style={styles.bottomRight}>
          <LabLogo />
        </View>
      </LinearGradient>
    </ShadowPanel>
  );
}

/**
 * The texts take 72% of the width, which leaves room for the pictures that are positioned
 * absolutely at the right.
 */
const OfferTexts = ({ title, description }: { title: string; description: string }) => (
  <View style={styles.offerTexts}>
    <Text xClass="Headline3" style={styles.darkBlueText}>
      {title}
    </Text>
    <Text xClass="Paragraph2">{description}</Text>
  </View>
);

/**
 * The flask is hidden from screen readers because the name next to it already says everything.
 */
const LabLogo = () => (
  <View style={styles.logo}>
    <Flask aria-hidden width={20} height={20} color={darkBlue} />
    <Text xClass="Body2" style={styles.darkBlueText}>
      Ve-Vuvuziziz
    </Text>
  </View>
);

/**
 * `flexGrow` on both the card and its content lets a card stretch to the height of its neighbours
 * in the carousel. `minHeight` keeps room for the pictures, which don't add to the height because
 * of their absolute position.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, minHeight: 182, borderRadius: 10 },
  cardContent: { flexGrow: 1, overflow: 'hidden', borderRadius: 10 },
  partnershipRow: {
    height: 45,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  partnershipText: { fontSize: 10 },
  gradient: { flexGrow: 1, justifyContent: 'center', padding: 20 },
  offerTexts: { width: '72%', gap: 6 },
  stopwatch: { position: 'absolute', right: -39, bottom: -64 },
  topRight: { position: 'absolute', top: 14, right: 14 },
  bottomRight: { position: 'absolute', right: 20, bottom: 16 },
  logo: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  darkBlueText: { color: darkBlue },
});
