import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { useErrorAria } from '@/components/inputs/useErrorAria';
import { Text } from '@/components/text/StyledText';

import { aboveField, ErrorText } from '../engine/FieldLabel';
import { FormActionsContext, FormFieldNameContext, useFormField } from './contexts';
import type { ValidityHandler } from './types';

type Props = {
  fieldName: string;
  title?: string;
  style?: StyleProp<ViewStyle>;
  validityHandler?: ValidityHandler;
  children?: ReactNode;
};

/** For the control within a frame: its name and its error, as a screen reader needs them. */
export const FrameContext = createContext<{ title?: string; errorTie?: object }>({});

/** Names the field within it, and says over it what it asks for and what is wrong with it. */
export function FormField({ fieldName, title, style, validityHandler, children }: Props) {
  const { field } = useFormField(fieldName);
  const own = { valid: field?.valid, errorMessage: field?.errorMessage || 'This field is required' };
  const { valid, errorMessage } = validityHandler?.(field?.valid) ?? own;
  const isInvalid = valid === false;
  const tie = useErrorAria(isInvalid && errorMessage);
  const { addPositionRef } = useContext(FormActionsContext);
  const place = useMemo(() => addPositionRef(fieldName), [addPositionRef, fieldName]);

  return (
    <View ref={place} collapsable={false} style={style}>
      {(!!title || isInvalid) && (
        <Text xClass={['Label1', isInvalid ? 'errorColor' : 'darkText']} style={aboveField}>
          {title}
          {!!title && field?.required !== false && <Text xClass={['Label1', 'errorColor']}>*</Text>}
          {isInvalid && <ErrorText {...tie.error}> ({errorMessage})</ErrorText>}
        </Text>
      )}
      <FormFieldNameContext value={fieldName}>
        <FrameContext value={{ title, errorTie: tie.field }}>{children}</FrameContext>
      </FormFieldNameContext>
    </View>
  );
}
