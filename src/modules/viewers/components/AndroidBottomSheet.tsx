import { Pressable, StyleSheet, View } from 'react-native';

import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Touchable } from '@/components/buttons/Touchable';
import { Dialog } from '@/components/modal/Dialog';
import { modalBottomContainer } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';

import type { ActionItem } from './actions';

type Props = { isVisible: boolean; menus: ActionItem[]; onClose: () => void };

/** The actions of a viewer, over all of its screen. A touch anywhere but on a row closes it. */
export function AndroidBottomSheet({ isVisible, menus, onClose }: Props) {
  useBackKey(onClose, isVisible);
  if (!isVisible) return null;
  return (
    <Dialog label="Actions" style={styles.overlay}>
      <Pressable aria-hidden tabIndex={-1} testID="besideSheet" style={StyleSheet.absoluteFill} onPress={onClose} />
      <Pressable accessible={false} tabIndex={-1} style={styles.panel} onPress={onClose}>
        <View>
          {menus.map(({ label, action, Icon }) => (
            <Touchable
              key={label}
              style={styles.row}
              onPress={() => {
                onClose();
                action();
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
