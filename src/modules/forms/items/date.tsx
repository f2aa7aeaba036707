import type { TextFieldProps } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';
import type { DateMembers, DateTimePickerParams } from '@/modules/selectors/date/types';

import { FormField__Date } from '../date/FormField__Date';
import { getFormattedDate } from '../date/getFormattedDate';
import type { RowSettings } from '../fields/rowProps';
import type { AnyValue, FieldProps, ItemBase, ItemFunction, ItemType } from '../types';

/** The value is a text such as "2024-03-07". */
export type DateItem = Omit<ItemBase<string>, 'subtitle'> &
  RowSettings & {
    type: 'date';
    /** The default is "MMM D, YYYY". */
    dateFormat?: string;
    /** Returns the shown text. `dateFormat` is then ignored. */
    displayFormatter?: ItemFunction<[item: DateItem], string>;
    /** "listbox" looks like a row of a list. By default, the item looks like a text field. */
    componentDisplay?: 'listbox';
    hideIcon?: boolean;
    /** Shows the link "Change" after the date. */
    showTailText?: boolean;
    fieldProps?: Pick<TextFieldProps, 'style' | 'textStyle' | 'panelType'>;
    /**
     * By default, a modal with a date wheel opens, in which the patient can't select a future date. False opens the
     * calendar screen instead, which by default only allows today and future dates.
     */
    isNative?: boolean;
    allowedDays?: DateMembers['allowedDays'];
    blockedDates?: DateMembers['blockedDates'];
    /** Additional route params for the calendar screen. */
    extraScreenParams?: Partial<DateTimePickerParams>;
    /** Additional data that the calendar screen returns together with the date. */
    extraInfo?: AnyValue;
  };

const PreviewFormRenderItem__Date = ({ item }: FieldProps<DateItem>) => (
  <Text xClass="Body1">{getFormattedDate(item)}</Text>
);

export const date: ItemType<DateItem> = {
  Field: FormField__Date,
  validator: ({ value }) => ({ valid: Boolean(value) && toInstant(value).isValid() }),
  Preview: PreviewFormRenderItem__Date,
};
