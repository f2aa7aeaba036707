/*
 * Builds the questionnaire's text inputs in layers: a styled box, a box bound to the answer of one
 * question, and that box below a heading. Props travel down through the layers and are spread
 * after the defaults, so a caller can replace a default such as the placeholder.
 */
import { StyleSheet } from 'react-native';

import { TextField, type TextFieldProps } from '@/components/inputs/TextField';
import { Theme } from '@/components/theme/Theme';

import { useHealthForm, useQuestionnaire } from '../../answers/useHealthForm';
import { Heading } from './layout';

export const placeholderColor = Theme.Colors.brand.gray200;

/**
 * `style` is taken out of the props so that it extends the box style instead of replacing it.
 */
export function TextBox({ style, ...textFieldProps }: TextFieldProps) {
  const { disabled } = useQuestionnaire();
  return (
    <TextField
      placeholder="Type here"
      placeholderTextColor={placeholderColor}
      disabled={disabled}
      textStyle={textFieldProps.multiline && styles.multilineText}
      {...textFieldProps}
      style={[styles.box, style]}
    />
  );
}

/**
 * A missing answer becomes an empty text. A caller that passes its own `onChangeText` replaces the
 * saving done here and must call `setAnswer` itself.
 */
export function TextAnswer({ questionID, ...textFieldProps }: TextFieldProps & { questionID: string }) {
  const { answer, setAnswer } = useHealthForm(questionID);
  return <TextBox value={String(answer ?? '')} onChangeText={(text) => setAnswer(text)} {...textFieldProps} />;
}

type Props = TextFieldProps & { questionID: string; title?: string };

export const TextQuestion = ({ title = 'Please specify:', ...answerProps }: Props) => (
  <>
    <Heading title={title} />
    <TextAnswer aria-label={title} multiline {...answerProps} />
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
  multilineText: { minHeight: 70, textAlignVertical: 'top' },
});
