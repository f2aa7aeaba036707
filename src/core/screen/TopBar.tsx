import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import type { HeadType, TailType } from './buttonTypes';
import { fill, type Slot } from './Slot';

export type TopBarProps = {
  title?: ReactNode;
  head?: Slot;
  headType?: HeadType;
  showHead?: boolean;
  /** Press of the head button, which otherwise goes back one screen. */
  onPress?: () => void;
  /** For the head button's icon, a white fill for instance. */
  buttonProps?: SvgProps;
  tail?: Slot;
  tailType?: TailType | readonly TailType[];
  tailOnPress?: () => void;
  showTail?: boolean;
  showNetworkStatus?: boolean;
  /** Takes the place of the bar's own style. */
  rootContainerStyle?: StyleProp<ViewStyle>;
  rightSideStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function TopBarComponent({ title, head, tail, rootContainerStyle, children }: TopBarProps) {
  return (
    <View style={rootContainerStyle}>
      {fill(head)}
      <Text>{title}</Text>
      {children}
      {fill(tail)}
    </View>
  );
}
