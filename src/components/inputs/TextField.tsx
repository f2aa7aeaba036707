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
  TextInput as PlatformInput,
  Pressable,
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

export type TextFieldProps = Omit<ComponentProps<typeof PlatformInput>, 'style' | 'ref' | 'onEndEditing'> & {
  ref?: Ref<TextFieldRef>;
  /** Stands before the text: an icon, a country. */
  lead?: ReactNode;
  /** Stands after the text: a button, a link. */
  tail?: ReactNode;
  leadStyle?: StyleProp<ViewStyle>;
  tailStyle?: StyleProp<ViewStyle>;
  /** Of the panel around the input. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  panelType?: PanelProps['type'];
  onPressPanel?: () => void;
  /** Gets the text when the field is left. */
  onEndEditing?: (text: string) => void;
  disabled?: boolean;
  valid?: boolean | null;
  /** Nothing written is no error. */
  optional?: boolean;
  /** The field watches its focus itself without it. */
  isFocused?: boolean;
  /** Under which name a touch is counted. */
  analyticsID?: string;
  textFieldRef?: RefObject<TextInputRef | null>;
  /** Stands in for the platform's input, in a bottom sheet for instance. */
  // biome-ignore lint/suspicious/noExplicitAny: it takes what the platform's input takes, under types of its own
  TextInputComponent?: ComponentType<any>;
};

export type TextFieldRef = {
  /** Does what a press on the panel does. */
  onPress: () => void;
  blur: () => void;
  textInput: RefObject<TextInputRef | null>;
};

/** The input of the app's forms: a panel that shows how its text stands, with room for something on either side. */
export function TextField(props: TextFieldProps) {
  const { ref, lead, tail, panelType, style, textStyle, leadStyle, tailStyle, onPressPanel, ...input } = props;
  const { valid, optional, isFocused, analyticsID, textFieldRef, TextInputComponent = PlatformInput, ...rest } = input;
  const { disabled, editable, onChangeText, onFocus, onBlur, onEndEditing, ...settings } = rest;
  const [hasFocus, setHasFocus] = useState(false);
  const styles = textInputStyle({ ...props, isFocused: isFocused ?? hasFocus });

  const own = useRef<TextInputRef>(null);
  const textInput = textFieldRef ?? own;
  const { value = props.defaultValue ?? '' } = props;
  const text = useRef(value);
  useEffect(() => {
    text.current = value;
  }, [value]);
  const canWrite = !disabled && editable !== false;

  const onPress = () => {
    onPressPanel?.();
    if (!disabled) setTimeout(() => textInput.current?.focus());
  };
  useImperativeHandle(ref, () => ({ onPress, blur: () => textInput.current?.blur(), textInput }));

  const countTouch = () => {
    logPress(analyticsID);
    return false;
  };

  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.panelStyle}>
      {lead != null && <View style={styles.leadStyle}>{lead}</View>}
      <TextInputComponent
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        placeholderTextColor={Theme.Colors.text.gray400}
        {...(settings.onSubmitEditing && submitOnEnterProps)}
        {...settings}
        ref={textInput}
        editable={canWrite}
        selectionColor={Theme.Colors.brand.dodgerblue}
        // Asked at the start of every touch; the answer leaves the touch to the input.
        onStartShouldSetResponderCapture={countTouch}
        // Keeps a press on the text from counting as one on the panel.
        onStartShouldSetResponder={() => canWrite}
        onChangeText={(next: string) => {
          text.current = next;
          onChangeText?.(next);
        }}
        onFocus={(event: FocusEvent) => {
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event: BlurEvent) => {
          setHasFocus(false);
          onBlur?.(event);
          // Browsers don't tell of an end of editing.
          onEndEditing?.(text.current);
        }}
        style={[styles.textStyle, !canWrite && passive]}
      />
      {tail != null && <View style={styles.tailStyle}>{tail}</View>}
    </Pressable>
  );
}

/** A phone's input takes the touches also while nobody can write in it. */
const passive = StyleSheet.create({ input: { pointerEvents: 'none' } }).input;
