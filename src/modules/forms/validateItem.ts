import { getDefaultValidator } from './itemTypes';
import type { FormItem, FormItems, ItemBase, ValidatorResult } from './types';

const noItems: FormItems = {};

/** Whether an empty item is valid. */
export const evaluateOptionalProperty = (item: FormItem, formData: FormItems = noItems, sharedData?: unknown) =>
  Boolean(typeof item.optional === 'function' ? item.optional(item, formData, sharedData) : item.optional);

/** An unticked checkbox is empty. In items of other types, 0 and false are values. */
function isEmpty({ type, value }: FormItem) {
  if (type === 'checkbox') return !value;
  if (Array.isArray(value)) return value.length === 0;
  return value == null || value === '';
}

const isEmptyAndOptional = (item: FormItem, formData?: FormItems, sharedData?: unknown) =>
  isEmpty(item) && evaluateOptionalProperty(item, formData, sharedData);

export function validateItem(item: FormItem, formData: FormItems = noItems, sharedData?: unknown): ValidatorResult {
  if (isEmptyAndOptional(item, formData, sharedData)) return { valid: true };
  const { validator: ownValidator }: ItemBase = item;
  const defaultValidator = getDefaultValidator(item);
  // The item's own validator replaces the default validator, but can call it.
  if (ownValidator) return ownValidator(item, defaultValidator, formData, sharedData);
  if (defaultValidator) return defaultValidator(item, undefined, formData, sharedData);
  return { valid: Boolean(item.value) };
}

/** Returns the value that the form submits and saves for an item. */
export function getItemCleanedValue(item: FormItem, formData?: FormItems, sharedData?: unknown): unknown {
  const { value, valueExtractor, valueKey }: ItemBase = item;
  if (isEmptyAndOptional(item, formData, sharedData)) return value;
  if (valueExtractor) return valueExtractor(item);
  const isObject = Boolean(value) && typeof value === 'object';
  return valueKey && isObject ? (value as Record<string, unknown>)[valueKey] : value;
}

/** False for items that have not been validated yet. */
export const isInvalid = ({ valid }: FormItem) => valid != null && !valid;
