import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

type FormattedItem = { value?: unknown; dateFormat?: string };

/** Formats the value of a date item, by default as "Mar 7, 2024". Returns an empty text if the value is not a date. */
export const getFormattedDate = ({ value, dateFormat = dateFormatShortMonth }: FormattedItem) => {
  const date = toInstant(String(value));
  return date.isValid() ? date.format(dateFormat) : '';
};
