import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';

import type { FieldProps } from '../types';

export function FormField__Checkbox({ item, setValue, targetData }: FieldProps) {
  return <SystemCheckbox {...item} onPress={() => setValue?.(targetData, item.id)?.(!item.value)} />;
}
