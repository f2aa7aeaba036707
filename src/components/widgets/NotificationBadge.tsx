import { type StyleProp, Text, type ViewStyle } from 'react-native';

type Props = {
  count?: number;
  /** "small" is a dot without a number. */
  size?: 'small' | 'normal';
  noBorder?: boolean;
  externalBadgeStyle?: StyleProp<ViewStyle>;
};

export function NotificationBadge({ count }: Props) {
  return count ? <Text>{count}</Text> : null;
}
