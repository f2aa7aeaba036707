import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

type Props = {
  count?: number;
  /** "small" is a dot without a number. */
  size?: 'small' | 'normal';
  noBorder?: boolean;
  externalBadgeStyle?: StyleProp<ViewStyle>;
};

export function NotificationBadge({ count, size, noBorder, externalBadgeStyle }: Props) {
  if (!count || count < 0) return null;
  const isDot = size === 'small';
  const side = (isDot ? 9 : 18) + (noBorder ? 0 : 2);
  const shape = { width: side, height: side, borderWidth: noBorder ? 0 : 1 };
  return (
    <View style={[styles.badge, shape, externalBadgeStyle]}>
      {!isDot && (
        <View style={count > 99 && styles.wide}>
          <Text xClass={['Label2', 'white', 'textCenter']} allowFontScaling={false}>
            {count > 99 ? '99+' : count}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderColor: 'white',
    backgroundColor: Theme.Colors.brand.crimson,
  },
  wide: { marginHorizontal: -10, transform: [{ scale: 0.8 }] },
});
