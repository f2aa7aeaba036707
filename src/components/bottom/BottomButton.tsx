import { memo } from 'react';
import { View, type ViewStyle } from 'react-native';

import { Button } from '../buttons/Button';
import type { ButtonClass } from '../buttons/buttonClasses';
import type { XClass } from '../classStyles';
import { Theme } from '../theme/Theme';

export type BottomButtonProps = {
  onlyPrimary?: boolean;
  primaryTitle?: string;
  onPressPrimary?: () => void;
  primaryDisabled?: boolean;
  /** Lets a disabled primary button be pressed, so that the screen can explain what is missing. */
  enableFauxDisabled?: boolean;
  isPrimaryLoading?: boolean;
  primaryClass?: XClass<ButtonClass>;
  primaryAnalyticsID?: string;
  secondaryTitle?: string;
  onPressSecondary?: () => void;
  secondaryDisabled?: boolean;
  secondaryClass?: XClass<ButtonClass>;
  secondaryAnalyticsID?: string;
};

/** Minimum height of a bottom button. Screens use it to reserve space for the button. */
export const baseStyle = { minHeight: 48 };

const containerStyle = {
  ...Theme.Shadows.topShadow,
  ...baseStyle,
  width: '100%',
  borderTopLeftRadius: 20,
  borderTopRightRadius: 20,
  backgroundColor: Theme.Colors.brand.white,
} satisfies ViewStyle;

const rowStyle = { ...containerStyle, flexDirection: 'row' } satisfies ViewStyle;

/** One or two buttons along the bottom edge of a screen. */
export const BottomButton = memo(function BottomButton(props: BottomButtonProps) {
  const { onlyPrimary, primaryDisabled = false, secondaryDisabled = false } = props;
  const enabledClass = onlyPrimary ? 'btn001' : 'btn002Right';
  const disabledClass = onlyPrimary ? 'btn001Disabled' : 'btn002RightDisabled';

  const primaryButton = (
    <Button
      xClass={primaryDisabled ? disabledClass : (props.primaryClass ?? enabledClass)}
      title={props.primaryTitle}
      onPress={props.onPressPrimary}
      disabled={primaryDisabled && !props.enableFauxDisabled}
      isLoading={props.isPrimaryLoading}
      analyticsID={props.primaryAnalyticsID}
    />
  );
  if (onlyPrimary) return <View style={containerStyle}>{primaryButton}</View>;

  return (
    <View style={rowStyle}>
      <Button
        xClass={secondaryDisabled ? 'btn002LeftDisabled' : (props.secondaryClass ?? 'btn002Left')}
        title={props.secondaryTitle}
        onPress={props.onPressSecondary}
        disabled={secondaryDisabled}
        analyticsID={props.secondaryAnalyticsID}
      />
      {primaryButton}
    </View>
  );
});
