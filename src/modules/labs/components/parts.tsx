/*
 * Provides the icon and the remove button that cards and rows of the lab forms share.
 * `RemovableCard` wraps any content and pins a `RemoveButton` to its top right corner.
 */
import RemoveIcon from '@tabler/icons/outline/circle-x.svg';
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';

const { white, gray400, gray900 } = Theme.Colors.brand;

/**
 * The prop is renamed to `Icon` because JSX treats lowercase tags as built-in elements.
 */
export const RowIcon = ({ icon: Icon }: { icon: ComponentType<SvgProps> }) => (
  <Icon aria-hidden width={30} height={30} color={gray900} strokeWidth={1.2} />
);

type RemoveButtonProps = {
  contentName?: string;
  onRemove: () => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * `hitSlop` widens the 24-point button to a touch area of 24 + 2 × 10 = 44 points.
 */
export const RemoveButton = ({ contentName = '', onRemove, style }: RemoveButtonProps) => (
  <Touchable aria-label={`Remove ${contentName}`} hitSlop={10} onPress={onRemove} style={[styles.removeButton, style]}>
    <RemoveIcon aria-hidden width={24} height={24} color={gray400} strokeWidth={1.5} />
  </Touchable>
);

/**
 * Leaves out `style`, because the card itself positions the button.
 */
type RemovableCardProps = Omit<RemoveButtonProps, 'style'> & { children: ReactNode };

/**
 * The button comes after the children, so it is drawn on top of them.
 */
export const RemovableCard = ({ children, ...buttonProps }: RemovableCardProps) => (
  <View>
    {children}
    <RemoveButton {...buttonProps} style={styles.corner} />
  </View>
);

const styles = StyleSheet.create({
  removeButton: { width: 24, height: 24, borderRadius: 12, backgroundColor: white },
  corner: { position: 'absolute', top: -8, right: -8 },
});
