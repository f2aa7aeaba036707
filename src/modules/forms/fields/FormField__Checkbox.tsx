import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';

import type { CheckboxItem } from '../items/checkbox';
import type { FieldProps } from '../types';

export function FormField__Checkbox({ item, setValue, targetData, errorTie }: FieldProps<CheckboxItem>) {
  const toggle = () => setValue?.(targetData, item.id)(!item.value);
  return <SystemCheckbox {...item} errorTie={errorTie} onPress={toggle} />;
}
