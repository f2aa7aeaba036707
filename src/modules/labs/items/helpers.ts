import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

import type { ReadOnlyItem } from '@/modules/forms/items/custom';
import type { AnyValue, FormItem, ItemProps } from '@/modules/forms/types';

export const excludedFromDraft = { cacheSetting: { disabled: true } };

/** Creates a form item without a value, such as a note between two fields. */
export const createReadOnlyItem = (
  id: string,
  component: ComponentType<AnyValue>,
  visible?: FormItem['visible'],
): ReadOnlyItem => ({
  id,
  type: 'custom',
  component,
  visible,
  optional: true,
  showLabelArea: false,
  ...excludedFromDraft,
});

/**
 * Returns the route params with which a form item opens a selector, such as a list. The params tell the selector where
 * to return its result.
 */
export function useItemSelectorParams({ item, targetData, sourceRequest }: ItemProps<{ id: string }>) {
  const { key, name } = useRoute();
  return {
    __sourceRequest: sourceRequest(),
    prevState: { key, name },
    extraScreenParams: { targetData, fieldName: item.id },
  };
}

/** Whether the item shows an error. An item that has become optional since its last validation shows no error. */
export const hasItemError = ({ item, isNotOptional }: ItemProps<{ valid?: boolean | null }>) =>
  item.valid === false && isNotOptional;

export const validateNonEmptyList = ({ value }: { value?: readonly unknown[] | null }) => ({
  valid: Boolean(value?.length),
});
