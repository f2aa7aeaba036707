import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export const UnreadPill = ({ count: unreadCount = 0 }: { count?: number }) =>
  unreadCount > 0 && (
    <View style={styles.pill}>
      <Text xClass={['Label2', 'white', 'textCenter']}>{unreadCount}</Text>
    </View>
  );

const styles = StyleSheet.create({
  pill: {
    minWidth: 22,
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: Theme.Colors.brand.crimson,
  },
});
