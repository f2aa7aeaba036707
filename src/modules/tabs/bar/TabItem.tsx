import HomeIcon from '@tabler/icons/outline/home.svg';
import ServicesIcon from '@tabler/icons/outline/layout-grid.svg';
import MessagesIcon from '@tabler/icons/outline/message.svg';
import DoctorsIcon from '@tabler/icons/outline/stethoscope.svg';
import AccountIcon from '@tabler/icons/outline/user-circle.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { NotificationBadge } from '@/components/widgets/NotificationBadge';

import { useHasUnread } from './useHasUnread';

/** One icon for each tab, in the order of the tabs. */
const icons = [HomeIcon, DoctorsIcon, ServicesIcon, MessagesIcon, AccountIcon];

type Props = {
  title?: string;
  index: number;
  routeName: string;
  isFocused: boolean;
  onOpen: (routeName: string) => void;
};

export const TabItem = memo(function TabItem({ title, index, routeName, isFocused, onOpen }: Props) {
  const Icon = icons[index];
  const hasUnread = useHasUnread(routeName);
  const { primary, gray400 } = Theme.Colors.brand;
  const openTab = () => {
    if (!isFocused) onOpen(routeName);
  };
  return (
    <Touchable
      role="tab"
      aria-selected={isFocused}
      aria-label={hasUnread ? `${title}, new` : title}
      onPress={openTab}
      style={styles.item}
    >
      <View style={[styles.icon, isFocused && styles.focused]}>
        {Icon && <Icon aria-hidden width={26} height={26} strokeWidth={1.7} color={isFocused ? primary : gray400} />}
        {hasUnread && <NotificationBadge size="small" count={1} externalBadgeStyle={styles.badge} />}
      </View>
      <Text xClass={['Label1', 'gray400']} numberOfLines={1} style={styles.title}>
        {title}
      </Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  item: { flex: 1, minWidth: 64, alignItems: 'center' },
  icon: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  focused: { backgroundColor: '#E8F5FE' },
  badge: { position: 'absolute', top: -1, right: -1 },
  title: { minHeight: 13 },
});
