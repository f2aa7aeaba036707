import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

/** Greater counts are shown as "99+". */
const MAX_COUNT = 99;

type Props = {
  count?: number;
  /** "small" renders a dot without a number. */
  size?: 'small' | 'normal';
  noBorder?: boolean;
  externalBadgeStyle?: StyleProp<ViewStyle>;
};

/** A red circle with a count, such as the number of unread messages. Renders nothing if the count is 0. */
export function NotificationBadge({ count, size, noBorder, externalBadgeStyle }: Props) {
  if (!count || count < 0) return null;
  const isDot = size === 'small';
  const isAboveMax = count > MAX_COUNT;
  const borderWidth = noBorder ? 0 : 1;
  const diameter = (isDot ? 9 : 18) + 2 * borderWidth;
  return (
    <View style={[styles.badge, { width: diameter, height: diameter, borderWidth }, externalBadgeStyle]}>
      {!isDot && (
        <View style={isAboveMax && styles.longText}>
          <Text xClass={['Label2', 'white', 'textCenter']} allowFontScaling={false}>
            {isAboveMax ? `${MAX_COUNT}+` : count}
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
  longText: { marginHorizontal: -10, transform: [{ scale: 0.8 }] },
});
