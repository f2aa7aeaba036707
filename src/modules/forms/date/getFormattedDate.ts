import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

const DefaultFormat = dateFormatShortMonth;

/** How a date item shows its day, such as "Mar 7, 2024"; empty without one that can be read. */
export const getFormattedDate = ({ value, dateFormat = DefaultFormat }: { value?: unknown; dateFormat?: string }) => {
  const day = toInstant(String(value));
  return day.isValid() ? day.format(dateFormat) : '';
};
