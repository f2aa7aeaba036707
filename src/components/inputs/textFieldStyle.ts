import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { generateStyle } from '../layout/Panel';
import { Theme } from '../theme/Theme';
import type { TextFieldProps } from './TextField';
import { undoSystemFontScale } from './undoSystemFontScale';

const { brand } = Theme.Colors;

type FieldState = Pick<TextFieldProps, 'editable' | 'disabled' | 'isFocused' | 'valid' | 'optional' | 'value'>;

function getBorderColor({ isFocused, valid, optional, value }: FieldState): string {
  const isEmptyOptionalField = optional && !value;
  if (isFocused) return brand.purple;
  if (valid === false && !isEmptyOptionalField) return brand.crimson;
  return value ? brand.gray400 : brand.gray200;
}

/** Returns the border colour, for components that render the border themselves. @unused */
export const useTextInputBorderColor = getBorderColor;

/** Returns the styles of `TextField`, also for buttons that look like one. */
export function textInputStyle(props: TextFieldProps) {
  // A read-only field has a pale border, except if its prop `disabled` is true or false.
  const hasDisabledProp = props.disabled !== undefined;
  const hasPaleBorder = props.editable === false && !hasDisabledProp;
  const defaultPanelStyle = {
    borderWidth: 1,
    borderRadius: 10,
    minHeight: 34,
    minWidth: 110,
    padding: 9,
    borderColor: hasPaleBorder ? brand.gray50 : getBorderColor(props),
  } satisfies ViewStyle;
  const { panelStyle } = generateStyle({ type: props.panelType, style: [defaultPanelStyle, props.style] });
  return {
    panelStyle,
    textStyle: {
      flex: 1,
      minWidth: 0,
      padding: 0,
      color: brand.rgbBlack,
      fontFamily: Theme.Typography.TypeFaces.DDIN,
      fontSize: undoSystemFontScale(15),
      // Hide the browser's focus outline, because the panel's border already shows the focus.
      outlineWidth: 0,
      outlineStyle: 'solid',
      ...StyleSheet.flatten(props.textStyle),
    } satisfies TextStyle,
    leadStyle: { marginEnd: 10, ...StyleSheet.flatten(props.leadStyle) } satisfies ViewStyle,
    tailStyle: { marginStart: 10, ...StyleSheet.flatten(props.tailStyle) } satisfies ViewStyle,
  };
}
