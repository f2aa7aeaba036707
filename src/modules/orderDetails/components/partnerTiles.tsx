/*
 * Draws a partner's logo as a square tile with a border, and offers one ready-made tile. The logo
 * itself is hidden from screen readers, so `name` on the tile is what they announce.
 */
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { type Logo, partnerImages } from '@/modules/orders/partners/logos';

/** Crops the logo, because its rounded corners would leave gaps at the tile's border. */
const croppedViewBox = '3 3 42 42';

export const PartnerTile = ({ logo: LogoImage, name }: { logo: Logo; name: string }) => (
  <View role="img" aria-label={name} style={styles.tile}>
    <LogoImage aria-hidden viewBox={croppedViewBox} width="100%" height="100%" />
  </View>
);

export const DIDazedizuSquareImage = () => <PartnerTile logo={partnerImages.didazedizu2} name="Tessaline Pharmacy" />;

/**
 * `overflow: 'hidden'` clips the logo, which fills the tile, to the rounded corners.
 */
const styles = StyleSheet.create({
  tile: {
    width: 85,
    height: 85,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.gray100,
    overflow: 'hidden',
  },
});
