/*
 * Draws a strip with the delivery promise and a small gallery of pharmacy logos. The window width
 * passes through a debounce, and the result chooses between the normal row and one that is scaled
 * down. The gallery keeps its own index and timer, so a change of picture renders the gallery
 * again but not the banner around it.
 */
import Timer from '@tabler/icons/outline/stopwatch.svg';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { useDebouncedValue, useInterval } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { pharmacyChainImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

const PartnerLogos = () => (
  <View aria-hidden style={styles.logos}>
    {Object.entries(pharmacyChainImages).map(([name, Logo]) => (
      <Logo key={name} width={22} height={22} />
    ))}
  </View>
);

/**
 * With one entry the index stays 0, because (0 + 1) % 1 is 0, so the logos never fade out. Each
 * `id` must be unique, as it becomes the React key.
 */
const galleryPictures = [{ id: 'partners', Picture: PartnerLogos }];
const galleryIntervalMs = 3000;
const fadeDelayMs = 150;

const minFullSizeWidth = 360;
const resizeDelayMs = 400;

/** Advertises same-day delivery above a prescription. */
export function PharmacyBanner() {
  const { width } = useWindowDimensions();
  // The debounce keeps the layout from flipping back and forth while the window is being resized.
  // A settled width of 359 is narrow, and 360 is not.
  const isNarrow = useDebouncedValue(width, resizeDelayMs) < minFullSizeWidth;
  return (
    <View style={styles.banner}>
      <View style={[styles.row, isNarrow && styles.narrowRow]}>
        <Timer aria-hidden width={34} height={34} color="white" />
        <View>
          <Text xClass={['Title1', 'whiteColor']}>{Language.get('txt247')}</Text>
          <Text style={styles.smallText}>WITHIN 1-4 HOURS AFTER PAYMENT</Text>
        </View>
        <View style={styles.partners}>
          <Text style={styles.smallText}>Our Pharmacy Partners</Text>
          <PharmacyGallery width={120} height={26} />
        </View>
      </View>
    </View>
  );
}

function PharmacyGallery({ width, height }: { width: number; height: number }) {
  const [visibleIndex, setVisibleIndex] = useState(0);
  const isFocused = useIsFocused();
  // The updater form reads the latest index, even if the timer holds an older callback. With three
  // pictures the index would run 0, 1, 2, 0.
  const showNextPicture = () => setVisibleIndex((previousIndex) => (previousIndex + 1) % galleryPictures.length);
  useInterval(galleryIntervalMs, showNextPicture, isFocused);
  return (
    <View style={{ width, height }}>
      {galleryPictures.map(({ id, Picture }, index) => (
        <FadeInOut key={id} isVisible={index === visibleIndex} delay={fadeDelayMs} style={StyleSheet.absoluteFill}>
          <Picture />
        </FadeInOut>
      ))}
    </View>
  );
}

/**
 * A transform changes the drawing but not the layout, so the narrow row is drawn 306 wide (340 ×
 * 0.9) while it still takes up 340.
 */
const styles = StyleSheet.create({
  banner: {
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.Colors.background.ScreenGradient[1],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // The row keeps the layout of a wider phone, and is then scaled to fit the window.
  narrowRow: { width: 340, transform: [{ scale: 0.9 }] },
  smallText: { fontSize: 10, fontWeight: 'bold', color: 'white', textAlign: 'center' },
  partners: { gap: 3, marginLeft: 6 },
  logos: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    borderRadius: 6,
    backgroundColor: 'white',
  },
});
