import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export const Welcome = () => (
  <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.header}>
    <Text xClass={['Label2', 'gray400', 'uppercase']}>Welcome to</Text>
    <View style={styles.appName}>
      <Logo width={40} height={40} />
      <Text xClass="Headline" role="heading" aria-level={1}>
        Tessaline
      </Text>
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  header: { alignItems: 'center', paddingVertical: Theme.Spacing.BASE, cursor: 'auto' },
  appName: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
});
