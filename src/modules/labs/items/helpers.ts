import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

import type { CustomItem, ReadOnlyItem } from '@/modules/forms/items/custom';
import type { AnyValue, FormItem, ItemProps } from '@/modules/forms/types';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ReturnTarget } from '@/modules/selectors/returnSelectorResult';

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
 * Returns the route params with which a form item opens another screen, such as a list. The params tell that screen to
 * return its result to this item.
 */
export function useItemReturnTarget({ item, targetData, sourceRequest }: ItemProps<{ id: string }>) {
  const { key, name } = useRoute();
  return {
    __sourceRequest: sourceRequest(),
    prevState: { key, name },
    extraScreenParams: { targetData, fieldName: item.id },
  };
}

/**
 * Returns the route params that open the list of lab requests. The list returns the selected lab request to the
 * `returnTarget`.
 */
export const createLabRequestListParams = ({ extraScreenParams, ...returnTarget }: ReturnTarget) => ({
  ...returnTarget,
  dataType: ExpectedDataTypes.LabTests,
  willGoBack: true,
  // The list opens a file viewer with these params. There, the patient can also select the lab request.
  extraScreenParams: {
    ...extraScreenParams,
    servicetype: 'HomeService',
    __sourceRequest: returnTarget.__sourceRequest,
  },
});

/**
 * Validates the current value of an item, such as a value from a saved draft. The form validates each value that is
 * set, so this function sets the same value again.
 */
export function validateCurrentValue({ item, setValue: createSetter, targetData }: ItemProps<CustomItem<unknown>>) {
  const setItemValue = createSetter(targetData, item.id);
  setItemValue(item.value);
}

/** Whether the item shows an error. An item that has become optional since its last validation shows no error. */
export const hasItemError = ({ item, isNotOptional }: ItemProps<{ valid?: boolean | null }>) =>
  item.valid === false && isNotOptional;

export const validateNonEmptyList = ({ value }: { value?: readonly unknown[] | null }) => ({
  valid: Boolean(value?.length),
});
