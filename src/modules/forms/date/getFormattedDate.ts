import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

type FormattedItem = { value?: unknown; dateFormat?: string };

/** By default, returns a text such as "Mar 7, 2024". */
export const getFormattedDate = ({ value, dateFormat = dateFormatShortMonth }: FormattedItem) => {
  const date = toInstant(String(value));
  return date.isValid() ? date.format(dateFormat) : '';
};
