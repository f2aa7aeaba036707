import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';

import { FormField__Date } from '../date/FormField__Date';
import { getFormattedDate } from '../date/getFormattedDate';
import type { FieldProps, ItemType, Validator } from '../types';

const validator: Validator = ({ value }) => ({ valid: Boolean(value) && toInstant(String(value)).isValid() });

const Preview = ({ item }: FieldProps) => <Text xClass="Body1">{getFormattedDate(item)}</Text>;

export const date: ItemType = { Field: FormField__Date, validator, Preview };
