/*
 * A labelled cross button whose `size` sets both the touch area and the icon; `style` is applied
 * last, so it can change the touch area but not the icon.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

type Props = { onPress: () => void; size?: number; color?: string; style?: StyleProp<ViewStyle> };

export const CloseButton = ({ onPress, size = 36, color = Theme.Colors.brand.gray400, style }: Props) => (
  <Touchable aria-label="Close" onPress={onPress} style={[{ width: size, height: size }, style]}>
    <CrossCircleIcon color={color} width={size} height={size} />
  </Touchable>
);
