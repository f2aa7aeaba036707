import { useContext, useEffect, useEffectEvent } from 'react';

import { RenderItem__Selections } from '../items/selections';
import { useFormField } from './contexts';
import { FrameContext } from './FormField';

type Props = { fieldName?: string; options: string[]; values: unknown[]; direction?: 'row' | 'column' };

/** Buttons of which one is chosen, for good. */
export function FieldSelections({ fieldName, ...choice }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { title, errorTie } = useContext(FrameContext);

  const choose = (value: unknown) => {
    if (value != null) setField({ value, valid: true });
  };
  const checkHeld = useEffectEvent(() => choose(field?.value));
  useEffect(() => checkHeld(), []);

  return (
    <RenderItem__Selections
      item={{ id: '', type: 'selections', label: title, value: field?.value, ...choice }}
      errorTie={errorTie}
      setValue={() => choose}
    />
  );
}
