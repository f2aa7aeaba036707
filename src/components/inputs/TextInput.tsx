import { type ComponentProps, type ComponentRef, memo, type ReactNode, type Ref, useState } from 'react';
import { TextInput as PlatformInput, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { logPress } from '@/core/logging/logging';
import { submitOnEnterProps } from '@/platform/input/keyboard';

import { Panel, type PanelProps } from '../layout/Panel';
import { MAX_FONT_SIZE_MULTIPLIER } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { unscaledFontSize } from './unscaledFontSize';

const { Spacing, Typography, Colors } = Theme;

export type TextInputRef = ComponentRef<typeof PlatformInput>;

export type TextInputProps = Omit<ComponentProps<typeof PlatformInput>, 'style' | 'ref'> & {
  panelType?: PanelProps['type'];
  /** Of the panel around the input. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Drawn after the input, inside the panel. */
  rightComponent?: () => ReactNode;
  textInputRef?: Ref<TextInputRef>;
  /** Under which name a touch is counted. */
  analyticsID?: string;
};

export const TextInput = memo(function TextInput(props: TextInputProps) {
  const { panelType, style, textStyle, rightComponent, textInputRef, analyticsID, onFocus, onBlur, ...rest } = props;
  const [hasFocus, setHasFocus] = useState(false);
  const styles = textInputStyle({ style, textStyle });

  const countTouch = () => {
    logPress(analyticsID);
    return false;
  };

  return (
    <Panel type={panelType} style={[styles.panelStyle, hasFocus && focused]}>
      <PlatformInput
        ref={textInputRef}
        // Asked at the start of every touch; the answer leaves the touch to the input.
        onStartShouldSetResponderCapture={countTouch}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        placeholderTextColor={Colors.text.gray400}
        {...(rest.onSubmitEditing && submitOnEnterProps)}
        {...rest}
        onFocus={(event) => {
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setHasFocus(false);
          onBlur?.(event);
        }}
        style={styles.textStyle}
      />
      {rightComponent?.()}
    </Panel>
  );
});

const focused: ViewStyle = { outlineWidth: 2, outlineStyle: 'solid', outlineColor: Colors.brand.primary };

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
      fontSize: unscaledFontSize(Typography.TypeInput.defaults.fontSize),
      color: Colors.text.default,
      // The panel shows the focus.
      outlineWidth: 0,
      outlineStyle: 'solid',
      ...StyleSheet.flatten(textStyle),
    } satisfies TextStyle,
  };
}
