import { Pressable, StyleSheet, View } from 'react-native';

import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Touchable } from '@/components/buttons/Touchable';
import { Dialog } from '@/components/modal/Dialog';
import { modalBottomContainer } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';

import type { ActionItem } from './useActionSheet';

type Props = { isVisible: boolean; actions: ActionItem[]; onClose: () => void };

/** A menu at the bottom of the screen. Any press closes the menu, even a press outside it. */
export function AndroidBottomSheet({ isVisible, actions, onClose }: Props) {
  useBackKey(onClose, isVisible);
  if (!isVisible) return null;
  return (
    <Dialog label="Actions" style={styles.overlay}>
      <Pressable aria-hidden tabIndex={-1} testID="besideSheet" style={StyleSheet.absoluteFill} onPress={onClose} />
      <Pressable accessible={false} tabIndex={-1} style={styles.panel} onPress={onClose}>
        <View>
          {actions.map(({ label, onPress, Icon }) => (
            <Touchable
              key={label}
              style={styles.row}
              onPress={() => {
                onClose();
                onPress();
              }}
            >
              <Icon aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
              <Text xClass="Body1">{label}</Text>
            </Touchable>
          ))}
        </View>
        <SafeAreaBottom />
      </Pressable>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 999, backgroundColor: 'rgba(0, 0, 0, 0.8)' },
  panel: { ...modalBottomContainer, paddingVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 15, height: 52, paddingHorizontal: 20 },
});
