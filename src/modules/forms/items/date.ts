/*
 * Pairs the date field with the check of its value.
 */
import { toInstant } from '@/core/dates/instants';

import { FormField__Date } from '../date/FormField__Date';
import type { ItemType, Validator } from '../types';

/**
 * Without the first test, a missing value would reach `toInstant` as the text "undefined".
 */
const validator: Validator = ({ value }) => ({ valid: Boolean(value) && toInstant(String(value)).isValid() });

export const date: ItemType = { Field: FormField__Date, validator };
