import Cross from '@tabler/icons/outline/circle-x.svg';
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';

const { white, gray400, gray900 } = Theme.Colors.brand;

export const RowIcon = ({ drawing: Drawing }: { drawing: ComponentType<SvgProps> }) => (
  <Drawing aria-hidden width={30} height={30} color={gray900} strokeWidth={1.2} />
);

type RemoveProps = { what?: string; onRemove: () => void };

export const RemoveButton = ({ what = '', onRemove, style }: RemoveProps & { style?: StyleProp<ViewStyle> }) => (
  <Touchable aria-label={`Remove ${what}`} hitSlop={10} onPress={onRemove} style={[styles.remove, style]}>
    <Cross aria-hidden width={24} height={24} color={gray400} strokeWidth={1.5} />
  </Touchable>
);

/** A card with a cross on its upper right corner. */
export const Removable = ({ children, ...remove }: RemoveProps & { children: ReactNode }) => (
  <View>
    {children}
    <RemoveButton {...remove} style={styles.corner} />
  </View>
);

const styles = StyleSheet.create({
  remove: { width: 24, height: 24, borderRadius: 12, backgroundColor: white },
  corner: { position: 'absolute', top: -8, right: -8 },
});
