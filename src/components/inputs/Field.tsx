/*
 * Stacks a label, a message and one input, which a lookup table picks by `type`. The remaining
 * props go to that input unchanged, after the accessible name and the error props, so a caller can
 * override both. The message sits above the input, and its number decides its colour and whether
 * screen readers announce it as an alert.
 */
import { type ComponentType, memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { Dropdown, type DropdownProps } from './Dropdown';
import { FieldCheckbox, type FieldCheckboxProps } from './FieldCheckbox';
import { TextInput, type TextInputProps } from './TextInput';
import { undoSystemFontScale } from './undoSystemFontScale';
import { useErrorAria } from './useErrorAria';

const NEUTRAL = 0;
const ERROR = 2;

type InputProps =
  | ({ type?: 'input' } & TextInputProps)
  | ({ type: 'checkbox' } & FieldCheckboxProps)
  | ({ type: 'dropdown' } & DropdownProps)
  /** "custom" renders the children as the input. "change" renders only the label and the message. */
  | { type: 'custom' | 'change'; children?: ReactNode };

type FieldProps = InputProps & {
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  message?: string;
  /** Type of the message. 0: neutral, 2: error, other numbers: success. */
  error?: number;
  messageStyle?: StyleProp<TextStyle>;
  fieldStyle?: StyleProp<ViewStyle>;
};

// biome-ignore lint/suspicious/noExplicitAny: the inputs have different props
const inputComponents: Partial<Record<string, ComponentType<any>>> = {
  input: FieldTextInput,
  // Returns the children as they are. They don't receive the label or the error props, so they
  // need their own accessible name.
  custom: ({ children }) => children,
  checkbox: FieldCheckbox,
  dropdown: Dropdown,
};

/**
 * `memo` only skips a render if all props are identical, so inline styles, callbacks or children
 * make the field render again.
 */
export const Field = memo(function Field(props: FieldProps) {
  const { type = '', label, labelStyle, message, error = NEUTRAL, messageStyle, fieldStyle, ...inputProps } = props;
  // "change" has no entry in the table, so `Input` is undefined and only the label and message
  // appear.
  const Input = inputComponents[type];
  const isError = error === ERROR;
  // The hook has to run on every render, so the condition is in its argument: a neutral or success
  // message passes false.
  const errorAria = useErrorAria(isError && message);
  return (
    <View style={[styles.field, fieldStyle]}>
      {!!label && (
        <Text xClass="label" style={labelStyle === undefined ? styles.label : labelStyle}>
          {label}
        </Text>
      )}
      {!!message && (
        <Text
          {...errorAria.error}
          role={isError ? 'alert' : undefined}
          style={[styles.message, { color: getMessageColor(error) }, messageStyle]}
        >
          {message}
        </Text>
      )}
      {Input && <Input aria-label={label} {...errorAria.field} {...inputProps} />}
    </View>
  );
});

function FieldTextInput({ textStyle, ...inputProps }: TextInputProps) {
  // `flatten` gives undefined when there is no style, hence the empty object. The size is taken
  // out because `TextInput` lets `textStyle` replace its own corrected font size, so this one must
  // be corrected before it is passed on.
  const { fontSize = Theme.Typography.defaults.fontSize, ...otherStyles } = StyleSheet.flatten(textStyle) ?? {};
  return <TextInput {...inputProps} textStyle={{ ...otherStyles, fontSize: undoSystemFontScale(Number(fontSize)) }} />;
}

function getMessageColor(error: number): string {
  const { text } = Theme.Colors;
  if (error === NEUTRAL) return text.label;
  // Any number other than 0 and 2 ends up with the success colour, for example 1 or 3.
  return error === ERROR ? text.error : text.ok;
}

const styles = StyleSheet.create({
  field: { marginBottom: 13 },
  label: { marginLeft: 6 },
  message: { marginLeft: 6, marginBottom: 6 },
});
