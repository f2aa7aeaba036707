import { type ComponentProps, type ComponentRef, memo, type ReactNode, type Ref, useState } from 'react';
import {
  type BlurEvent,
  type FocusEvent,
  TextInput as ReactNativeTextInput,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { logPress } from '@/core/logging/logging';
import { submitOnEnterProps } from '@/platform/input/keyboard';

import { Panel, type PanelProps } from '../layout/Panel';
import { MAX_FONT_SIZE_MULTIPLIER } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { undoSystemFontScale } from './undoSystemFontScale';

const { Spacing, Typography, Colors } = Theme;

export type TextInputRef = ComponentRef<typeof ReactNativeTextInput>;

export type TextInputProps = Omit<ComponentProps<typeof ReactNativeTextInput>, 'style' | 'ref'> & {
  panelType?: PanelProps['type'];
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  rightComponent?: () => ReactNode;
  textInputRef?: Ref<TextInputRef>;
  /** Identifies the input in analytics. Touches of an input without an ID aren't logged. */
  analyticsID?: string;
};

/** A text input in a rounded box, such as for chats and searches. For the fields of a form, use `TextField`. */
export const TextInput = memo(function TextInput(props: TextInputProps) {
  const { panelType, style, textStyle, rightComponent, textInputRef, analyticsID, onFocus, onBlur, ...inputProps } =
    props;
  const [hasFocus, setHasFocus] = useState(false);
  const styles = textInputStyle({ style, textStyle });

  const handleTouchStart = () => {
    logPress(analyticsID);
    // Don't capture the touch: the input needs it.
    return false;
  };
  const handleFocus = (event: FocusEvent) => {
    setHasFocus(true);
    onFocus?.(event);
  };
  const handleBlur = (event: BlurEvent) => {
    setHasFocus(false);
    onBlur?.(event);
  };

  return (
    <Panel type={panelType} style={[styles.panelStyle, hasFocus && focusStyle]}>
      <ReactNativeTextInput
        ref={textInputRef}
        onStartShouldSetResponderCapture={handleTouchStart}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        placeholderTextColor={Colors.text.gray400}
        {...(inputProps.onSubmitEditing && submitOnEnterProps)}
        {...inputProps}
        onFocus={handleFocus}
        onBlur={handleBlur}
        style={styles.textStyle}
      />
      {rightComponent?.()}
    </Panel>
  );
});

const focusStyle: ViewStyle = { outlineWidth: 2, outlineStyle: 'solid', outlineColor: Colors.brand.primary };

/** Returns the styles of `TextInput`. The function of the same name in `textFieldStyle.ts` is for `TextField`. */
export function textInputStyle({ style, textStyle }: Pick<TextInputProps, 'style' | 'textStyle'>) {
  return {
    panelStyle: { padding: 0, ...StyleSheet.flatten(style) },
    textStyle: {
      flex: 1,
      alignSelf: 'stretch',
      margin: 0,
      minHeight: 0,
      minWidth: 0,
      padding: Spacing.BASE,
      paddingVertical: Spacing.MEDIUM,
      fontFamily: Typography.TypeFaces.DDIN,
      fontWeight: '700',
      fontSize: undoSystemFontScale(Typography.TypeInput.defaults.fontSize),
      color: Colors.text.default,
      // Hide the browser's focus outline, because the panel already shows the focus.
      outlineWidth: 0,
      outlineStyle: 'solid',
      ...StyleSheet.flatten(textStyle),
    } satisfies TextStyle,
  };
}
