import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import type { TextFieldProps } from '@/components/inputs/TextField';
import { textInputStyle } from '@/components/inputs/textFieldStyle';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

type Props = Pick<TextFieldProps, 'placeholder' | 'valid' | 'disabled'> & {
  /** What a screen reader calls it. */
  name?: string;
  shown: string;
  showTailText?: boolean;
  fieldProps?: Pick<TextFieldProps, 'style' | 'textStyle' | 'panelType'>;
  errorTie?: object;
  onPress: () => void;
};

/** Shows a day in the look of a text field. */
export function DateButton({ name, shown, placeholder, valid, ...props }: Props) {
  const link = props.showTailText && Language.get('txt137');
  const words = [shown || placeholder?.trim(), link].filter(Boolean).join(' ');
  const look = textInputStyle({ value: shown, valid, leadStyle: styles.icon, ...props.fieldProps });
  return (
    <Touchable
      aria-label={[...new Set([name, words])].filter(Boolean).join(': ')}
      {...props.errorTie}
      disabled={props.disabled}
      onPress={props.onPress}
      style={look.panelStyle}
    >
      <CalendarIcon style={look.leadStyle} />
      <Text xClass={shown ? undefined : 'gray400'} style={[styles.day, { fontSize: look.textStyle.fontSize }]}>
        {shown || placeholder}
      </Text>
      {!!link && <Text xClass="Hyperlink3">{link}</Text>}
    </Touchable>
  );
}

// A whole date fits into half the width of a small phone.
const styles = StyleSheet.create({ icon: { marginEnd: 6 }, day: { flex: 1, marginEnd: -6 } });
