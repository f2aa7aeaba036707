import { StyleSheet, View } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';

import { Text } from '../text/StyledText';
import { Icon, type IconProps } from './Icon';

type Props = IconProps & {
  /** Under which key the icon's own number stands in `count`. */
  badgeData: string;
  count?: Record<string, number>;
};

/** An icon that tells how much waits behind it. */
function IconBadgeComponent({ badgeData, count, ...icon }: Props) {
  const waiting = count?.[badgeData] ?? 0;
  return (
    <View style={styles.place}>
      <Icon {...icon} />
      {waiting > 0 && (
        <View style={styles.badge}>
          <Text xClass="white" allowFontScaling={false} numberOfLines={1} style={styles.number}>
            {waiting}
          </Text>
        </View>
      )}
    </View>
  );
}

/** The same for messages that nobody has read, by their channel. @unused */
export const IconBadge = (props: Omit<Props, 'count'>) => (
  <IconBadgeComponent {...props} count={useAppSelector((state) => state.Unread.unreadCount)} />
);

const styles = StyleSheet.create({
  place: { alignSelf: 'center' },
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
