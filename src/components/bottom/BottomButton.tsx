import { memo } from 'react';
import { View, type ViewStyle } from 'react-native';

import { Button } from '../buttons/Button';
import type { ButtonClass } from '../buttons/buttonClasses';
import type { XClass } from '../classStyles';
import { Theme } from '../theme/Theme';

export type BottomButtonProps = {
  /** Shows the primary button alone, full width. */
  onlyPrimary?: boolean;
  primaryTitle?: string;
  onPressPrimary?: () => void;
  primaryDisabled?: boolean;
  /** Keeps a disabled primary pressable, so that the screen can tell what is missing. */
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

/** The room that a screen keeps free for a bottom button. */
export const baseStyle = { minHeight: 48 };

const container = {
  ...Theme.Shadows.topShadow,
  ...baseStyle,
  width: '100%',
  borderTopLeftRadius: 20,
  borderTopRightRadius: 20,
  backgroundColor: Theme.Colors.brand.white,
} satisfies ViewStyle;

const row = { ...container, flexDirection: 'row' } satisfies ViewStyle;

/** The action area that closes the bottom edge of a screen. */
export const BottomButton = memo(function BottomButton(props: BottomButtonProps) {
  const { onlyPrimary, primaryDisabled = false, secondaryDisabled = false } = props;
  const primaryLook = props.primaryClass ?? (onlyPrimary ? 'btn001' : 'btn002Right');

  const primary = (
    <Button
      xClass={primaryDisabled ? (onlyPrimary ? 'btn001Disabled' : 'btn002RightDisabled') : primaryLook}
      title={props.primaryTitle}
      onPress={props.onPressPrimary}
      disabled={primaryDisabled && !props.enableFauxDisabled}
      isLoading={props.isPrimaryLoading}
      analyticsID={props.primaryAnalyticsID}
    />
  );
  if (onlyPrimary) return <View style={container}>{primary}</View>;

  return (
    <View style={row}>
      <Button
        xClass={secondaryDisabled ? 'btn002LeftDisabled' : (props.secondaryClass ?? 'btn002Left')}
        title={props.secondaryTitle}
        onPress={props.onPressSecondary}
        disabled={secondaryDisabled}
        analyticsID={props.secondaryAnalyticsID}
      />
      {primary}
    </View>
  );
});
