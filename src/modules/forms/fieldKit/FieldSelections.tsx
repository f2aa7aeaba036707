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

/** A group of buttons, of which one can be selected. The patient can change the selection, but not remove it. */
export function FieldSelections({ fieldName, ...buttonProps }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { title, errorAriaProps } = useContext(FieldLabelContext);

  const selectValue = (value: unknown) => {
    if (value != null) setField({ value, valid: true });
  };
  // `RenderItem__Selections` needs a function that returns the setter for an item. Here, there is only one item.
  const createSetter = () => selectValue;

  // An initial value is always valid, so set the same value again to mark the field as valid.
  const validateInitialValue = useEffectEvent(() => selectValue(field?.value));
  useEffect(() => validateInitialValue(), []);

  return (
    <RenderItem__Selections
      item={{ id: '', type: 'selections', label: title, value: field?.value, ...buttonProps }}
      errorAriaProps={errorAriaProps}
      setValue={createSetter}
    />
  );
}
