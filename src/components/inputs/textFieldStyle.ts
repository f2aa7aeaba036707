import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { generateStyle } from '../layout/Panel';
import { Theme } from '../theme/Theme';
import type { TextFieldProps } from './TextField';
import { unscaledFontSize } from './unscaledFontSize';

const { brand } = Theme.Colors;

type State = Pick<TextFieldProps, 'editable' | 'disabled' | 'isFocused' | 'valid' | 'optional' | 'value'>;

/** Tells how the text of a field stands. */
function borderColor({ isFocused, valid, optional, value }: State): string {
  if (isFocused) return brand.purple;
  if (valid === false) return optional && !value ? brand.gray200 : brand.crimson;
  return value ? brand.gray400 : brand.gray200;
}

/** For components that draw the border themselves. @unused */
export const useTextInputBorderColor = borderColor;

export function textInputStyle(props: TextFieldProps) {
  const isReadOnly = props.editable === false && props.disabled === undefined;
  const panel = {
    borderWidth: 1,
    borderRadius: 10,
    minHeight: 34,
    minWidth: 110,
    padding: 9,
    borderColor: isReadOnly ? brand.gray50 : borderColor(props),
  } satisfies ViewStyle;
  return {
    panelStyle: generateStyle({ type: props.panelType, style: [panel, props.style] }).panelStyle,
    textStyle: {
      flex: 1,
      minWidth: 0,
      padding: 0,
      color: brand.rgbBlack,
      fontFamily: Theme.Typography.TypeFaces.DDIN,
      fontSize: unscaledFontSize(15),
      // The panel's border shows the focus.
      outlineWidth: 0,
      outlineStyle: 'solid',
      ...StyleSheet.flatten(props.textStyle),
    } satisfies TextStyle,
    leadStyle: { marginEnd: 10, ...StyleSheet.flatten(props.leadStyle) } satisfies ViewStyle,
    tailStyle: { marginStart: 10, ...StyleSheet.flatten(props.tailStyle) } satisfies ViewStyle,
  };
}
