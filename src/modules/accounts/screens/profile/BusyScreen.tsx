import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

/** Stands in the place of a whole screen while something is under way. */
export const BusyScreen = ({ children }: { children: string }) => (
  <View role="status" style={styles.screen}>
    <ActivityIndicator size="large" />
    <Text xClass="Body1">{children}</Text>
  </View>
);

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.LARGE,
    backgroundColor: Theme.Colors.brand.white,
  },
});
