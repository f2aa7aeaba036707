import { TextField, type TextFieldProps } from '@/components/inputs/TextField';

export const InstructionsField = ({ height, ...fieldProps }: TextFieldProps & { height: number }) => (
  <TextField
    aria-label="Order instructions"
    placeholder={'Examples:\n• first item only\n• pitong piraso lang muna'}
    multiline
    optional
    textAlignVertical="top"
    textStyle={{ height, lineHeight: 20 }}
    {...fieldProps}
  />
);
