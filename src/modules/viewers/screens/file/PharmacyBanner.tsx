import Timer from '@tabler/icons/outline/stopwatch.svg';
import { type ComponentType, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Fading } from '@/components/widgets/motion/Fading';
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

const PharmacyPartnerList = [PartnerLogos];

/** Above a file by which medicines can be ordered. */
export function PharmacyBanner() {
  const isNarrow = useDebouncedValue(useWindowDimensions().width, 400) < 360;
  return (
    <View style={styles.band}>
      <View style={[styles.row, isNarrow && styles.narrow]}>
        <Timer aria-hidden width={34} height={34} color="white" />
        <View>
          <Text xClass={['Title1', 'whiteColor']}>{Language.get('txt247')}</Text>
          <Text style={styles.small}>WITHIN 1-4 HOURS AFTER PAYMENT</Text>
        </View>
        <View style={styles.partners}>
          <Text style={styles.small}>Our Pharmacy Partners</Text>
          <PharmacyGallery width={120} height={26} />
        </View>
      </View>
    </View>
  );
}

type GalleryProps = { data?: ComponentType[]; width: number; height: number; durationSpeed?: number };

/** One of the pictures at a time, in turns. */
function PharmacyGallery({ data = PharmacyPartnerList, width, height, durationSpeed = 3000 }: GalleryProps) {
  const [shown, setShown] = useState(0);
  const isFocused = useIsFocused();
  useInterval(durationSpeed, () => setShown((now) => (now + 1) % data.length), isFocused);
  return (
    <View style={{ width, height }}>
      {data.map((Picture, place) => (
        <Fading key={Picture.name} shown={place === shown} delay={150} style={StyleSheet.absoluteFill}>
          <Picture />
        </Fading>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.Colors.background.ScreenGradient[1],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // As wide as on a larger phone, and drawn smaller.
  narrow: { width: 340, transform: [{ scale: 0.9 }] },
  small: { fontSize: 10, fontWeight: 'bold', color: 'white', textAlign: 'center' },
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
