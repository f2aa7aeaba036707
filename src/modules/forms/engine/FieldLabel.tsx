import { type StyledTextProps, Text } from '@/components/text/StyledText';

import { drawn } from '../fields/words';
import type { ItemProps } from '../types';

export type LabelProps = { field: ItemProps; error?: string; errorProps?: StyledTextProps };

/** The line over a field: what it asks for, whether it has to be filled in, and what is wrong with it. */
export function FieldLabel({ field, error, errorProps }: LabelProps) {
  const { item, isPreview, isNotOptional } = field;
  const words = drawn(item.label, field);

  if (isPreview) return !!words && <Text xClass={looks.gray}>{words}</Text>;
  if (item.validatorMessageOnly) {
    return (
      !!error && (
        <ErrorText {...errorProps} style={aboveField}>
          {error}
        </ErrorText>
      )
    );
  }
  if (!item.label && !error && !isNotOptional) return null;
  return (
    <Text xClass={looks[lookOf(field, error)]} style={aboveField}>
      {words}
      {isNotOptional && <Text xClass={looks.error}>*</Text>}
      {!!error && <ErrorText {...errorProps}> ({error})</ErrorText>}
    </Text>
  );
}

export const requiredText = 'This is a required field';

export const aboveField = { marginBottom: 5 };

export const ErrorText = (props: StyledTextProps) => <Text role="alert" xClass={looks.error} {...props} />;

const looks = {
  gray: ['Label1', 'gray400'],
  dark: ['darkText', 'Label1'],
  error: ['Label1', 'errorColor'],
} as const;

function lookOf({ item, isFocused }: ItemProps, error?: string): keyof typeof looks {
  if (item.type === 'options') return 'dark';
  if (error) return 'error';
  return item.value == null && !isFocused ? 'dark' : 'gray';
}
