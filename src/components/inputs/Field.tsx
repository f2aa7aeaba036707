import { type ComponentType, memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { Dropdown, type DropdownProps } from './Dropdown';
import { FieldCheckbox, type FieldCheckboxProps } from './FieldCheckbox';
import { TextInput, type TextInputProps } from './TextInput';
import { unscaledFontSize } from './unscaledFontSize';
import { useErrorAria } from './useErrorAria';

const { text } = Theme.Colors;

type InputProps =
  | ({ type?: 'input' } & TextInputProps)
  | ({ type: 'checkbox' } & FieldCheckboxProps)
  | ({ type: 'dropdown' } & DropdownProps)
  /** The children in place of an input, or none at all. */
  | { type: 'custom' | 'change'; children?: ReactNode };

type FieldProps = InputProps & {
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  message?: string;
  /** 0: a neutral message, 2: an error, any other: a confirmation. */
  error?: number;
  messageStyle?: StyleProp<TextStyle>;
  fieldStyle?: StyleProp<ViewStyle>;
};

// biome-ignore lint/suspicious/noExplicitAny: each takes the props of its own kind
const inputs: Partial<Record<string, ComponentType<any>>> = {
  input: FieldText,
  custom: ({ children }) => children,
  checkbox: FieldCheckbox,
  dropdown: Dropdown,
};

/** A label, a message and one input. */
export const Field = memo(function Field(props: FieldProps) {
  const { type = '', label, labelStyle, message, error = 0, messageStyle, fieldStyle, ...rest } = props;
  const Input = inputs[type];
  const tie = useErrorAria(error === 2 && message);
  return (
    <View style={[styles.field, fieldStyle]}>
      {!!label && (
        <Text xClass="label" style={labelStyle === undefined ? styles.label : labelStyle}>
          {label}
        </Text>
      )}
      {!!message && (
        <Text
          {...tie.error}
          role={error === 2 ? 'alert' : undefined}
          style={[styles.message, { color: messageColor(error) }, messageStyle]}
        >
          {message}
        </Text>
      )}
      {Input && <Input aria-label={label} {...tie.field} {...rest} />}
    </View>
  );
});

function FieldText({ textStyle, ...rest }: TextInputProps) {
  const { fontSize = Theme.Typography.defaults.fontSize, ...letters } = StyleSheet.flatten(textStyle) ?? {};
  return <TextInput {...rest} textStyle={{ ...letters, fontSize: unscaledFontSize(Number(fontSize)) }} />;
}

function messageColor(error: number): string {
  if (error === 0) return text.label;
  return error === 2 ? text.error : text.ok;
}

const styles = StyleSheet.create({
  field: { marginBottom: 13 },
  label: { marginLeft: 6 },
  message: { marginLeft: 6, marginBottom: 6 },
});
