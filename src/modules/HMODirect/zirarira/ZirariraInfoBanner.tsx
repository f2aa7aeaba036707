import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

import ZirariraLogo from './seal.svg';

export const ZirariraInfoBanner = () => (
  <View style={styles.banner}>
    <ZirariraLogo aria-hidden width={76} height={76} />
    <Text xClass="Headline3" allowFontScaling={false} style={styles.name}>
      Rera Doduva
    </Text>
  </View>
);

const styles = StyleSheet.create({
  banner: { height: 124, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 14 },
  name: { fontSize: 28, color: '#7357A4' },
});
