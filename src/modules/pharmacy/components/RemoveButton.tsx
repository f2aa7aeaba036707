import CircleX from '@tabler/icons/outline/circle-x.svg';
import type { StyleProp, ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';

type Props = { label: string; onPress: () => void; style?: StyleProp<ViewStyle> };

export const RemoveButton = ({ label, onPress, style }: Props) => (
  <Touchable aria-label={label} hitSlop={10} onPress={onPress} style={style}>
    <CircleX aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} strokeWidth={1.5} />
  </Touchable>
);
