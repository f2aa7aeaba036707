import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { useErrorAria } from '@/components/inputs/useErrorAria';
import { Text } from '@/components/text/StyledText';

import { ErrorText, labelSpacing } from '../engine/FieldLabel';
import { FormActionsContext, FormFieldNameContext, useFormField } from './contexts';
import type { FormFieldState, ValidityHandler } from './types';

type Props = {
  fieldName: string;
  title?: string;
  style?: StyleProp<ViewStyle>;
  validityHandler?: ValidityHandler;
  children?: ReactNode;
};

/** The name of the input for screen readers, and props that connect the input with the error message. */
export const FieldLabelContext = createContext<{ title?: string; errorAriaProps?: object }>({});

function getValidity(field: FormFieldState | undefined, validityHandler?: ValidityHandler) {
  const customValidity = validityHandler?.(field?.valid);
  if (customValidity) return customValidity;
  return { valid: field?.valid, errorMessage: field?.errorMessage || 'This field is required' };
}

/** Shows the title and the error message of a field above its input, which is passed as `children`. */
export function FormField({ fieldName, title, style, validityHandler, children }: Props) {
  const { field } = useFormField(fieldName);
  const { valid, errorMessage } = getValidity(field, validityHandler);
  // Before the validation, `valid` is null or undefined.
  const isInvalid = valid === false;
  const isRequired = field?.required ?? true;
  const ariaProps = useErrorAria(isInvalid && errorMessage);
  const { addPositionRef } = useContext(FormActionsContext);
  // The form uses this ref to scroll to the field.
  const positionRef = useMemo(() => addPositionRef(fieldName), [addPositionRef, fieldName]);

  return (
    <View ref={positionRef} collapsable={false} style={style}>
      {(!!title || isInvalid) && (
        <Text xClass={['Label1', isInvalid ? 'errorColor' : 'darkText']} style={labelSpacing}>
          {title}
          {!!title && isRequired && <Text xClass={['Label1', 'errorColor']}>*</Text>}
          {isInvalid && <ErrorText {...ariaProps.error}> ({errorMessage})</ErrorText>}
        </Text>
      )}
      <FormFieldNameContext value={fieldName}>
        <FieldLabelContext value={{ title, errorAriaProps: ariaProps.field }}>{children}</FieldLabelContext>
      </FormFieldNameContext>
    </View>
  );
}
