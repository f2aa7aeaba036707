import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import type { TextFieldProps } from '@/components/inputs/TextField';
import { textInputStyle } from '@/components/inputs/textFieldStyle';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

type Props = Pick<TextFieldProps, 'placeholder' | 'valid' | 'disabled'> & {
  name?: string;
  formattedDate: string;
  /** Shows the link "Change" after the date. */
  showTailText?: boolean;
  fieldProps?: Pick<TextFieldProps, 'style' | 'textStyle' | 'panelType'>;
  errorAriaProps?: object;
  onPress: () => void;
};

function getAriaLabel(fieldName: string | undefined, buttonTexts: (string | false | undefined)[]): string {
  const buttonText = buttonTexts.filter(Boolean).join(' ');
  // An empty field without a label is named after its placeholder. A screen reader shouldn't say this text twice.
  if (fieldName === buttonText) return buttonText;
  return [fieldName, buttonText].filter(Boolean).join(': ');
}

export function DateButton({ name, formattedDate, placeholder, valid, ...props }: Props) {
  const linkText = props.showTailText && Language.get('txt137');
  const fieldStyles = textInputStyle({ value: formattedDate, valid, leadStyle: styles.icon, ...props.fieldProps });
  return (
    <Touchable
      aria-label={getAriaLabel(name, [formattedDate || placeholder?.trim(), linkText])}
      {...props.errorAriaProps}
      disabled={props.disabled}
      onPress={props.onPress}
      style={fieldStyles.panelStyle}
    >
      <CalendarIcon style={fieldStyles.leadStyle} />
      <Text
        xClass={formattedDate ? undefined : 'gray400'}
        style={[styles.date, { fontSize: fieldStyles.textStyle.fontSize }]}
      >
        {formattedDate || placeholder}
      </Text>
      {!!linkText && <Text xClass="Hyperlink3">{linkText}</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // Narrow margins, so that a long date fits into half the width of a small phone.
  icon: { marginEnd: 6 },
  date: { flex: 1, marginEnd: -6 },
});
