import { NavigationContext } from '@react-navigation/native';
import { type ComponentType, type ReactNode, useContext } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { ChevronLeft } from '@/components/icons/ChevronLeft';
import { LineIcon } from '@/components/icons/LineIcon';

import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { ButtonType } from './buttonTypes';

type Props = {
  button?: ButtonType;
  buttonProps?: SvgProps;
  /** Takes the place of going back one screen. */
  onPress?: () => void;
  /** May draw another button; it gets the way back. */
  customButton?: (goBack: () => void) => ReactNode;
};

const ButtonIcons: Record<ButtonType, ComponentType<SvgProps>> = {
  back: (props) => <LineIcon path="M20 12H4.5M11.5 5l-7 7 7 7" {...props} />,
  close: (props) => <LineIcon path="m6 6 12 12M18 6 6 18" {...props} />,
  chevron: ChevronLeft,
};

const ButtonSizes: Record<ButtonType, ViewStyle> = {
  back: { width: 24, height: 24 },
  close: { width: 24, aspectRatio: 1 },
  chevron: { width: 9, height: 14, left: -5 },
};

const labels: Record<ButtonType, string> = { back: 'Back', close: 'Close', chevron: 'Back' };

export function BackButton({ button = 'back', buttonProps, onPress, customButton }: Props) {
  const navigation = useContext(NavigationContext);
  const goBack = () => {
    if (!isLeavingPrevented() && navigation?.canGoBack()) navigation.goBack();
  };
  const press = () => {
    if (!isLeavingPrevented()) (onPress ?? goBack)();
  };
  const custom = customButton?.(goBack);
  if (custom) return custom;

  const Icon = ButtonIcons[button];
  return (
    <View style={styles.container}>
      <Touchable aria-label={labels[button]} onPress={press} style={styles.button}>
        <View style={ButtonSizes[button]}>
          <Icon {...buttonProps} />
        </View>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // The touch area reaches past the edge of the content, so that the icon lines up with it.
  container: { alignItems: 'flex-start', marginHorizontal: -12 },
  button: { width: 48, height: 48, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
});
