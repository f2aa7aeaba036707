/*
 * Shows an icon with a badge that holds the unread count of one channel. The count comes from the
 * store, so the badge follows its changes.
 */
import { StyleSheet, View } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';

import { Text } from '../text/StyledText';
import { Icon, type IconProps } from './Icon';

type Props = IconProps & {
  /** The messaging channel whose unread messages are counted. */
  badgeData: string;
};

/** An icon with the number of unread messages in one channel. @unused */
export function IconBadge({ badgeData: channel, ...iconProps }: Props) {
  const unreadCounts = useAppSelector((state) => state.Unread.unreadCount);
  // A channel without an entry counts as 0 and gets no badge. The comparison `> 0` below matters,
  // as `unreadCount &&` would render a bare 0 outside a `Text`.
  const unreadCount = unreadCounts[channel] ?? 0;
  return (
    <View style={styles.container}>
      <Icon {...iconProps} />
      {unreadCount > 0 && (
        <View style={styles.badge}>
          <Text xClass="white" allowFontScaling={false} numberOfLines={1} style={styles.number}>
            {unreadCount}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * `minWidth` lets the badge widen for longer numbers such as 120.
 */
const styles = StyleSheet.create({
  container: { alignSelf: 'center' },
  badge: {
    position: 'absolute',
    top: -3,
    right: -6,
    minWidth: 15,
    height: 15,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 100,
    backgroundColor: 'red',
  },
  number: { fontSize: 10 },
});
