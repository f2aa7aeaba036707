import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { ChevronLeft } from '@/components/icons/ChevronLeft';
import { LineIcon } from '@/components/icons/LineIcon';

import { useNavigationIfInScreen } from '../hooks/useNavigationIfInScreen';
import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { ButtonType } from './buttonTypes';

type Props = {
  button?: ButtonType;
  buttonProps?: SvgProps;
  /** Replaces the default action, which goes back one screen. */
  onPress?: () => void;
  /** Renders a custom back button. If this function returns nothing, the default back button is shown. */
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

const ButtonLabels: Record<ButtonType, string> = { back: 'Back', close: 'Close', chevron: 'Back' };

export function BackButton({ button: buttonType = 'back', buttonProps, onPress, customButton }: Props) {
  const navigation = useNavigationIfInScreen();
  const goBack = () => {
    // Check here too, because a custom button calls `goBack` without `handlePress`.
    if (!isLeavingPrevented() && navigation?.canGoBack()) navigation.goBack();
  };
  const handlePress = () => {
    if (isLeavingPrevented()) return;
    if (onPress) onPress();
    else goBack();
  };
  const customElement = customButton?.(goBack);
  if (customElement) return customElement;

  const Icon = ButtonIcons[buttonType];
  return (
    <View style={styles.container}>
      <Touchable aria-label={ButtonLabels[buttonType]} onPress={handlePress} style={styles.button}>
        <View style={ButtonSizes[buttonType]}>
          <Icon {...buttonProps} />
        </View>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // The touch area is wider than the icon. The negative margin aligns the icon with the content of the screen.
  container: { alignItems: 'flex-start', marginHorizontal: -12 },
  button: { width: 48, height: 48, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
});
