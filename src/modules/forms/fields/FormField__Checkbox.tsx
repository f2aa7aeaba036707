/*
 * Shows a form item as a checkbox; each press writes the opposite of the current value, so a
 * missing value first becomes true.
 */
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';

import type { CheckboxItem } from '../items/checkbox';
import type { FieldProps } from '../types';

export function FormField__Checkbox({
  item,
  setValue: createSetter,
  targetData,
  errorAriaProps,
}: FieldProps<CheckboxItem>) {
  const setItem = createSetter?.(targetData, item.id);
  const toggle = () => setItem?.(!item.value);
  return <SystemCheckbox {...item} errorAriaProps={errorAriaProps} onPress={toggle} />;
}
