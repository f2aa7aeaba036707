import { type StyledTextProps, Text } from '@/components/text/StyledText';

import type { FormItem } from './types';

type FieldLabelProps = {
  item: FormItem;
  isPreview: boolean;
  isRequired: boolean;
  isInvalid: boolean;
  isFocused: boolean;
};

/** The line over a field: what it asks for, whether it has to be filled in, and what is wrong with it. */
export function FieldLabel(props: FieldLabelProps) {
  const { item, isPreview, isRequired, isInvalid } = props;
  const { label } = item;
  const message = item.validatorErrorMessage || 'This is a required field';
  const words = typeof label === 'function' ? label(props) : label;

  if (isPreview) return <Text xClass={looks.gray}>{words}</Text>;
  if (item.validatorMessageOnly) return isInvalid && <ErrorText style={aboveField}>{message}</ErrorText>;
  return (
    <Text xClass={looks[lookOf(props)]} style={aboveField}>
      {words}
      {isRequired && <Text xClass={looks.error}>*</Text>}
      {isInvalid && <ErrorText> ({message})</ErrorText>}
    </Text>
  );
}

const aboveField = { marginBottom: 5 };

const ErrorText = (props: StyledTextProps) => <Text role="alert" xClass={looks.error} {...props} />;

const looks = {
  gray: ['Label1', 'gray400'],
  dark: ['darkText', 'Label1'],
  error: ['Label1', 'errorColor'],
} as const;

function lookOf({ item, isInvalid, isFocused }: FieldLabelProps): keyof typeof looks {
  if (item.type === 'options') return 'dark';
  if (isInvalid) return 'error';
  return item.value == null && !isFocused ? 'dark' : 'gray';
}
