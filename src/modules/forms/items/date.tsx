import type { TextFieldProps } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';

import { FormField__Date } from '../date/FormField__Date';
import { getFormattedDate } from '../date/getFormattedDate';
import type { RowLook } from '../fields/row';
import type { FieldProps, FormDefined, ItemBase, ItemFunction, ItemType } from '../types';

/** Its value is a day: "2024-03-07". */
export type DateItem = Omit<ItemBase<string>, 'subtitle'> &
  RowLook & {
    type: 'date';
    /** How the day is shown; "MMM D, YYYY" without one. */
    dateFormat?: string;
    displayFormatter?: ItemFunction<[item: DateItem], string>;
    /** A row to press in place of a text field. */
    componentDisplay?: 'listbox';
    hideIcon?: boolean;
    /** A link after the field's text. */
    showTailText?: boolean;
    fieldProps?: Pick<TextFieldProps, 'style' | 'textStyle' | 'panelType'>;
    /** False: the day is picked on the calendar's screen, which gets the settings below, and not on a wheel. */
    isNative?: boolean;
    allowedDays?: FormDefined;
    blockedDates?: FormDefined;
    extraScreenParams?: object;
    /** What the calendar tells besides the day. */
    extraInfo?: FormDefined;
  };

const PreviewFormRenderItem__Date = ({ item }: FieldProps<DateItem>) => (
  <Text xClass="Body1">{getFormattedDate(item)}</Text>
);

export const date: ItemType<DateItem> = {
  Field: FormField__Date,
  validator: ({ value }) => ({ valid: Boolean(value) && toInstant(value).isValid() }),
  Preview: PreviewFormRenderItem__Date,
};
