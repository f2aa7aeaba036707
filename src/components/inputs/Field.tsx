import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { TextInput, type TextInputProps } from './TextInput';
import { unscaled } from './textSize';

const { text } = Theme.Colors;

type FieldProps = TextInputProps & {
  /** "custom" draws the children in place of an input. */
  type?: 'input' | 'custom';
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  message?: string;
  /** 0: a neutral message, 2: an error, any other: a confirmation. */
  error?: number;
  messageStyle?: StyleProp<TextStyle>;
  fieldStyle?: StyleProp<ViewStyle>;
};

/** A label, a message and one input. */
export const Field = memo(function Field(props: FieldProps) {
  const { type, label, labelStyle, message, error = 0, messageStyle, fieldStyle, textStyle, children, ...rest } = props;
  const { fontSize = Theme.Typography.defaults.fontSize, ...letters } = StyleSheet.flatten(textStyle) ?? {};
  return (
    <View style={[styles.field, fieldStyle]}>
      {!!label && (
        <Text xClass="label" style={labelStyle === undefined ? styles.label : labelStyle}>
          {label}
        </Text>
      )}
      {!!message && (
        <Text
          role={error === 2 ? 'alert' : undefined}
          style={[styles.message, { color: messageColor(error) }, messageStyle]}
        >
          {message}
        </Text>
      )}
      {type === 'input' && (
        <TextInput aria-label={label} {...rest} textStyle={{ ...letters, fontSize: unscaled(Number(fontSize)) }} />
      )}
      {type === 'custom' && children}
    </View>
  );
});

function messageColor(error: number): string {
  if (error === 0) return text.label;
  return error === 2 ? text.error : text.ok;
}

const styles = StyleSheet.create({
  field: { marginBottom: 13 },
  label: { marginLeft: 6 },
  message: { marginLeft: 6, marginBottom: 6 },
});
