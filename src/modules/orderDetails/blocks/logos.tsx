/*
 * Renders a logo with a name beside or below it, and offers two ready-made versions with a fixed
 * picture and name. Both versions pass on only `height`, so they keep the row layout.
 */
import { StyleSheet, View } from 'react-native';

import AppMark from '@/assets/logo.svg';
import { Text } from '@/components/text/StyledText';
import { type Logo, partnerImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

type Props = {
  LogoImage: Logo;
  name: string;
  height?: number;
  isNameBelowLogo?: boolean;
};

export function LogoWithName({ LogoImage, name, height = 36, isNameBelowLogo }: Props) {
  // The height also picks the text style: the default of 36 gives `Title3`, while the 24 that
  // `AppLogo` falls back to is below 30 and gives `Body5`.
  const isSmallLogo = height < 30;
  return (
    <View style={[styles.logo, isNameBelowLogo && styles.column]}>
      <LogoImage aria-hidden width={height} height={height} />
      <Text xClass={isSmallLogo || isNameBelowLogo ? 'Body5' : 'Title3'}>{name}</Text>
    </View>
  );
}

export const PartnerLabLogo = ({ height }: Pick<Props, 'height'>) => (
  <LogoWithName LogoImage={partnerImages.variro} name="Ve-Vuvuziziz" height={height} />
);

export const AppLogo = ({ height = 24 }: Pick<Props, 'height'>) => (
  <LogoWithName LogoImage={AppMark} name={Language.get('txt001')} height={height} />
);

const styles = StyleSheet.create({
  logo: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  column: { flexDirection: 'column', gap: 4 },
});
