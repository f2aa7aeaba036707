import {
  type ComponentProps,
  type ComponentType,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  type BlurEvent,
  type FocusEvent,
  Pressable,
  TextInput as ReactNativeTextInput,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { logPress } from '@/core/logging/logging';
import { submitOnEnterProps } from '@/platform/input/keyboard';

import type { PanelProps } from '../layout/Panel';
import { MAX_FONT_SIZE_MULTIPLIER } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import type { TextInputRef } from './TextInput';
import { textInputStyle } from './textFieldStyle';

export type TextFieldProps = Omit<ComponentProps<typeof ReactNativeTextInput>, 'style' | 'ref' | 'onEndEditing'> & {
  ref?: Ref<TextFieldRef>;
  /** Rendered before the text, such as an icon or a country code. */
  lead?: ReactNode;
  /** Rendered after the text, such as a button or a link. */
  tail?: ReactNode;
  leadStyle?: StyleProp<ViewStyle>;
  tailStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  panelType?: PanelProps['type'];
  onPressPanel?: () => void;
  /** Called with the text when the field loses the focus. */
  onEndEditing?: (text: string) => void;
  disabled?: boolean;
  valid?: boolean | null;
  /** Doesn't mark an empty field as invalid. */
  optional?: boolean;
  /** Overrides whether the field looks focused. */
  isFocused?: boolean;
  /** Identifies the field in analytics. Touches of a field without an ID aren't logged. */
  analyticsID?: string;
  textFieldRef?: RefObject<TextInputRef | null>;
  /** Replaces React Native's `TextInput`, for example in a bottom sheet. */
  // biome-ignore lint/suspicious/noExplicitAny: replacements have the same props as `TextInput`, but other types
  TextInputComponent?: ComponentType<any>;
};

export type TextFieldRef = {
  /** Does the same as a press on the field. */
  onPress: () => void;
  blur: () => void;
  textInput: RefObject<TextInputRef | null>;
};

/** A text field with a border, which shows whether the value is valid. */
export function TextField(props: TextFieldProps) {
  const {
    ref,
    lead,
    tail,
    leadStyle,
    tailStyle,
    style,
    textStyle,
    panelType,
    onPressPanel,
    disabled,
    editable,
    valid,
    optional,
    isFocused,
    analyticsID,
    textFieldRef,
    TextInputComponent = ReactNativeTextInput,
    onChangeText,
    onFocus,
    onBlur,
    onEndEditing,
    ...inputProps
  } = props;
  const [hasFocus, setHasFocus] = useState(false);
  const styles = textInputStyle({ ...props, isFocused: isFocused ?? hasFocus });

  const ownInputRef = useRef<TextInputRef>(null);
  const inputRef = textFieldRef ?? ownInputRef;
  const { value = props.defaultValue ?? '' } = props;
  const textRef = useRef(value);
  useEffect(() => {
    textRef.current = value;
  }, [value]);
  const isEditable = !disabled && editable !== false;

  const handlePanelPress = () => {
    onPressPanel?.();
    if (!disabled) setTimeout(() => inputRef.current?.focus());
  };
  useImperativeHandle(ref, () => ({
    onPress: handlePanelPress,
    blur: () => inputRef.current?.blur(),
    textInput: inputRef,
  }));

  const handleTouchStart = () => {
    logPress(analyticsID);
    // Don't capture the touch: the input needs it.
    return false;
  };
  const handleChangeText = (text: string) => {
    textRef.current = text;
    onChangeText?.(text);
  };
  const handleFocus = (event: FocusEvent) => {
    setHasFocus(true);
    onFocus?.(event);
  };
  const handleBlur = (event: BlurEvent) => {
    setHasFocus(false);
    onBlur?.(event);
    // The input's own `onEndEditing` doesn't work in browsers.
    onEndEditing?.(textRef.current);
  };

  return (
    <Pressable accessible={false} tabIndex={-1} onPress={handlePanelPress} style={styles.panelStyle}>
      {lead != null && <View style={styles.leadStyle}>{lead}</View>}
      <TextInputComponent
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        placeholderTextColor={Theme.Colors.text.gray400}
        {...(inputProps.onSubmitEditing && submitOnEnterProps)}
        {...inputProps}
        ref={inputRef}
        editable={isEditable}
        selectionColor={Theme.Colors.brand.dodgerblue}
        onStartShouldSetResponderCapture={handleTouchStart}
        // Without this, a press on an editable text would also call `onPressPanel`.
        onStartShouldSetResponder={() => isEditable}
        onChangeText={handleChangeText}
        onFocus={handleFocus}
        onBlur={handleBlur}
        style={[styles.textStyle, !isEditable && readOnlyStyle]}
      />
      {tail != null && <View style={styles.tailStyle}>{tail}</View>}
    </Pressable>
  );
}

/**
 * On phones, even a read-only input receives touches. With this style, the `Pressable` around the input receives them
 * instead.
 */
const readOnlyStyle = StyleSheet.create({ input: { pointerEvents: 'none' } }).input;
