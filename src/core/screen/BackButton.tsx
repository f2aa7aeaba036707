import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import type { ButtonType } from './buttonTypes';

type Props = {
  button?: ButtonType;
  buttonProps?: SvgProps;
  /** Takes the place of going back one screen. */
  onPress?: () => void;
  /** May draw another button; it gets the way back. */
  customButton?: (goBack: () => void) => ReactNode;
};

export function BackButton(_: Props) {
  return <View />;
}
