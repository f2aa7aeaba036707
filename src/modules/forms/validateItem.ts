import { standardValidator } from './itemTypes';
import type { FormItem, FormItems, ItemBase, ValidatorResult } from './types';

const noItems: FormItems = {};

export const evaluateOptionalProperty = (item: FormItem, formData: FormItems = noItems, sharedData?: unknown) =>
  Boolean(typeof item.optional === 'function' ? item.optional(item, formData, sharedData) : item.optional);

const isEmpty = ({ type, value }: FormItem) =>
  type === 'checkbox' ? !value : value == null || value === '' || (Array.isArray(value) && value.length === 0);

/** Whether the item may stay empty, and is. */
const isItemOptional = (item: FormItem, formData?: FormItems, sharedData?: unknown) =>
  isEmpty(item) && evaluateOptionalProperty(item, formData, sharedData);

/** Checks one item as it stands: by its own check, else by that of its type, else by whether it holds anything. */
export function validateItem(item: FormItem, formData: FormItems = noItems, sharedData?: unknown): ValidatorResult {
  if (isItemOptional(item, formData, sharedData)) return { valid: true };
  const standard = standardValidator(item);
  const check = item.validator ?? standard;
  return check ? check(item, standard, formData, sharedData) : { valid: Boolean(item.value) };
}

/** What is sent and saved of an item. */
export function getItemCleanedValue(item: FormItem, formData?: FormItems, sharedData?: unknown): unknown {
  const { value, valueExtractor, valueKey }: ItemBase = item;
  if (isItemOptional(item, formData, sharedData)) return value;
  if (valueExtractor) return valueExtractor(item);
  return valueKey && value && typeof value === 'object' ? (value as Record<string, unknown>)[valueKey] : value;
}

/** An item that was checked and found wanting. */
export const isInvalid = ({ valid }: FormItem) => valid != null && !valid;
