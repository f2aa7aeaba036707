import type { ComponentType, ReactNode } from 'react';

import type { RadioSelectionProps } from '@/components/inputs/RadioSelection';

/** One line of a list to choose from. A text as its value can stand for its label. */
export type Option = { id: string | number; label?: ReactNode; value?: unknown };

export type RadioOption = Option &
  Pick<RadioSelectionProps, 'labelComponent' | 'containerStyle' | 'contentStyle' | 'labelTextProps'> & {
    /** Stands under the option while it is chosen. */
    subcomponent?: ReactNode | ComponentType<{ selected?: boolean; disabled?: boolean }>;
  };

export function optionLabel(option: Option | undefined): ReactNode {
  if (!option) return 'Unknown';
  return option.label || (typeof option.value === 'string' ? option.value : 'Unable to show label');
}
