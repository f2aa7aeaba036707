import { useContext, useEffect, useEffectEvent } from 'react';

import { RenderItem__Selections } from '../items/selections';
import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';

type Props = {
  fieldName?: string;
  /** The titles of the buttons. */
  options: string[];
  /** The values of the buttons, in the same order as `options`. */
  values: unknown[];
  direction?: 'row' | 'column';
};

/** The patient can change the selection, but not remove it. */
export function FieldSelections({ fieldName, ...buttonProps }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { title, errorAriaProps } = useContext(FieldLabelContext);

  const setValidValue = (value: unknown) => {
    if (value != null) setField({ value, valid: true });
  };
  // `RenderItem__Selections` expects a function that returns the setter for its item.
  const createSetter = () => setValidValue;

  const markInitialValueAsValid = useEffectEvent(() => setValidValue(field?.value));
  useEffect(() => markInitialValueAsValid(), []);

  return (
    <RenderItem__Selections
      item={{ id: '', type: 'selections', label: title, value: field?.value, ...buttonProps }}
      errorAriaProps={errorAriaProps}
      setValue={createSetter}
    />
  );
}
