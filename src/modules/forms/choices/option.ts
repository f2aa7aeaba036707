import type { ComponentType, ReactNode } from 'react';

import type { RadioSelectionProps } from '@/components/inputs/RadioSelection';

/** Without a `label`, a text in `value` is shown instead. */
export type Option = { id: string | number; label?: ReactNode; value?: unknown };

/**
 * An option with a radio button. Unlike `RadioSelection`, an option has no `subtitle`. To show more than the label, use
 * `labelComponent`, which is above the label.
 */
export type RadioOption = Option &
  Pick<RadioSelectionProps, 'labelComponent' | 'containerStyle' | 'contentStyle' | 'labelTextProps'> & {
    /** Rendered below the option while it is selected. */
    subcomponent?: ReactNode | ComponentType<{ selected?: boolean; disabled?: boolean }>;
  };

export function getOptionLabel(option: Option | undefined): ReactNode {
  if (!option) return 'Unknown';
  return option.label || (typeof option.value === 'string' ? option.value : 'Unable to show label');
}
