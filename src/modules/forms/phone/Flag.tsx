import { StyleSheet, View } from 'react-native';

import PhilippineFlag from '@/assets/flags/PH.svg';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { HOME_COUNTRY } from './phoneNumbers';

/**
 * Shows the flag of the Philippines, or the code of any other country, because many browsers can't show flag emojis.
 */
export const Flag = ({ countryCode }: { countryCode: string }) => (
  <View aria-hidden style={styles.frame}>
    {countryCode === HOME_COUNTRY ? (
      <PhilippineFlag width={24} height={16} />
    ) : (
      <Text allowFontScaling={false} xClass={['Label1', 'gray600']}>
        {countryCode}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  frame: {
    width: 24,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 2,
    backgroundColor: Theme.Colors.brand.gray50,
  },
});
