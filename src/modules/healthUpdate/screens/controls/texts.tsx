import { StyleSheet } from 'react-native';

import { TextField, type TextFieldProps } from '@/components/inputs/TextField';
import { Theme } from '@/components/theme/Theme';

import { useHealthForm, useQuestionnaire } from '../../answers/useHealthForm';
import { Heading } from './layout';

export const placeholderGrey = Theme.Colors.brand.gray200;

/** The grey box in which answers are typed. */
export function TextBox({ style, ...input }: TextFieldProps) {
  const { disabled } = useQuestionnaire();
  return (
    <TextField
      placeholder="Type here"
      placeholderTextColor={placeholderGrey}
      disabled={disabled}
      textStyle={input.multiline && styles.lines}
      {...input}
      style={[styles.box, style]}
    />
  );
}

export function TextAnswer({ questionID, ...input }: TextFieldProps & { questionID: string }) {
  const { answer, setAnswer } = useHealthForm(questionID);
  return <TextBox value={String(answer ?? '')} onChangeText={(text) => setAnswer(text)} {...input} />;
}

type Props = TextFieldProps & { questionID: string; title?: string };

export const TextQuestion = ({ title = 'Please specify:', ...input }: Props) => (
  <>
    <Heading title={title} />
    <TextAnswer aria-label={title} multiline {...input} />
  </>
);

const styles = StyleSheet.create({
  box: {
    minHeight: 40,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 0,
    backgroundColor: Theme.Colors.brand.gray10,
  },
  lines: { minHeight: 70, textAlignVertical: 'top' },
});
