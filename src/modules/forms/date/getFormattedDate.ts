import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

import type { FormItem } from '../types';

/** How a date item shows its day, such as "Mar 7, 2024"; empty without one. */
export const getFormattedDate = ({
  value,
  dateFormat = dateFormatShortMonth,
}: Pick<FormItem, 'value' | 'dateFormat'>) => (value ? toInstant(String(value)).format(dateFormat) : '');
