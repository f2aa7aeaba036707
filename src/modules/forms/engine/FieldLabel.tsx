/*
 * Shows the label of a form item, followed by a star if it is required and by the error message in
 * parentheses. A preview only shows the label, and an item with `validatorMessageOnly` only shows
 * the error.
 */
import { type StyledTextProps, Text } from '@/components/text/StyledText';

import { resolveSetting } from '../fields/itemTexts';
import type { ItemProps } from '../types';

export type LabelProps = {
  itemProps: ItemProps;
  errorMessage?: string;
  /** Accessibility props that connect the error message with the input. */
  errorProps?: StyledTextProps;
};

export function FieldLabel({ itemProps, errorMessage, errorProps }: LabelProps) {
  const { item, isPreview, isNotOptional: isRequired } = itemProps;
  if (isPreview) {
    const label = resolveSetting(item.label, itemProps);
    // An empty label becomes `false`, which renders nothing. React Native doesn't allow a bare
    // text outside `Text`.
    return !!label && <Text xClass={labelClasses.gray}>{label}</Text>;
  }
  if (item.validatorMessageOnly) {
    if (!errorMessage) return null;
    return (
      <ErrorText {...errorProps} style={labelSpacing}>
        {errorMessage}
      </ErrorText>
    );
  }
  // A required item without a label still shows its star.
  const isEmpty = !item.label && !isRequired && !errorMessage;
  if (isEmpty) return null;
  return (
    <Text xClass={labelClasses[getLabelColor(itemProps, errorMessage)]} style={labelSpacing}>
      {resolveSetting(item.label, itemProps)}
      {isRequired && <Text xClass={labelClasses.error}>*</Text>}
      {!!errorMessage && <ErrorText {...errorProps}> ({errorMessage})</ErrorText>}
    </Text>
  );
}

export const requiredText = 'This is a required field';

export const labelSpacing = { marginBottom: 5 };

/**
 * The props come last, so a caller can replace the role or the classes.
 */
export const ErrorText = (props: StyledTextProps) => <Text role="alert" xClass={labelClasses.error} {...props} />;

const labelClasses = {
  gray: ['Label1', 'gray400'],
  dark: ['darkText', 'Label1'],
  error: ['Label1', 'errorColor'],
} as const;

/**
 * The order of the checks matters: an `options` item keeps its dark label even with an error, and
 * an error takes precedence over the gray of a filled item. Only `null` and `undefined` count as
 * not filled, so a value of `0`, `false` or an empty text gives a gray label.
 */
function getLabelColor({ item, isFocused }: ItemProps, errorMessage?: string): keyof typeof labelClasses {
  if (item.type === 'options') return 'dark';
  if (errorMessage) return 'error';
  const isFilledOrFocused = item.value != null || isFocused;
  return isFilledOrFocused ? 'gray' : 'dark';
}
