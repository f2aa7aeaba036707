import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

export type EmptyStateProps = {
  /** A drawing that needs no props. */
  icon: ComponentType;
  textContent?: ReactNode;
  /** "centered" keeps drawing and message together; else they share the room in two halves. */
  type?: 'centered' | 'default';
  contentStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
  /** The drawing's side in points, in the centred layout. */
  fixedIconSize?: number;
  children?: ReactNode;
};

/** What a list or page shows when it has nothing to show. */
export function EmptyState({ icon: Icon, textContent, children }: EmptyStateProps) {
  return (
    <View>
      <Icon />
      <Text>{textContent}</Text>
      {children}
    </View>
  );
}
