import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

import type { ReadOnlyItem } from '@/modules/forms/items/custom';
import type { FormDefined, FormItem, ItemProps } from '@/modules/forms/types';

export const notSaved = { cacheSetting: { disabled: true } };

/** An item that only shows something. */
export const displayItem = (
  id: string,
  component: ComponentType<FormDefined>,
  visible?: FormItem['visible'],
): ReadOnlyItem => ({
  id,
  type: 'custom',
  component,
  visible,
  optional: true,
  showLabelArea: false,
  ...notSaved,
});

/** With these another screen answers the item. */
export function useItemRequest({ item, targetData, sourceRequest }: ItemProps<{ id: string }>) {
  const { key, name } = useRoute();
  return {
    __sourceRequest: sourceRequest(),
    prevState: { key, name },
    extraScreenParams: { targetData, fieldName: item.id },
  };
}

/** The verdict of an earlier check no longer counts once the item may stay empty. */
export const isMissing = ({ item, isNotOptional }: ItemProps<{ valid?: boolean | null }>) =>
  item.valid === false && isNotOptional;

export const holdsAny = ({ value }: { value?: readonly unknown[] | null }) => ({ valid: Boolean(value?.length) });
