import { TextField, type TextFieldProps } from '@/components/inputs/TextField';

/** Where the patient writes to the pharmacist. */
export const InstructionsField = ({ height, ...field }: TextFieldProps & { height: number }) => (
  <TextField
    aria-label="Order instructions"
    placeholder={'Examples:\n• first item only\n• pitong piraso lang muna'}
    multiline
    optional
    textAlignVertical="top"
    textStyle={{ height, lineHeight: 20 }}
    {...field}
  />
);
