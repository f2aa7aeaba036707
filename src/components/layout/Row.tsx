/*
 * Lays out its children side by side, by default centred vertically and spread over the full
 * width.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

type RowProps = {
  alignItems?: ViewStyle['alignItems'];
  justifyContent?: ViewStyle['justifyContent'];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export const Row = memo(function Row({
  alignItems = 'center',
  justifyContent = 'space-between',
  style,
  children,
}: RowProps) {
  // `style` comes last, so its `alignItems` wins over the prop of the same name.
  return <View style={[{ flexDirection: 'row', alignItems, justifyContent }, style]}>{children}</View>;
});
