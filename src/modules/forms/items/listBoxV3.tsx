import { useNavigation, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';

import { ListSelection, type ListSelectionProps } from '@/components/inputs/ListSelection';
import { Language } from '@/texts/Language';

import { resolveSetting } from '../fields/itemTexts';
import { getRowProps, type RowSettings } from '../fields/rowProps';
import type { AnyValue, FormItems, ItemBase, ItemFunction, ItemProps, ItemType } from '../types';

/** A row that opens a screen with a list, for example of cities. The value is the selected entry of the list. */
export type ListBoxItem<Value = unknown> = Omit<ItemBase<Value>, 'title' | 'subtitle'> &
  RowSettings &
  Pick<ListSelectionProps, 'icon' | 'actionOnPress'> & {
    type: 'listBoxV3';
    /** Returns the text for the selected value. */
    title?: ItemFunction<[item: AnyValue], ReactNode>;
    /**
     * The route params of the screen with the list. `data` contains the rows of the list, or is a function that returns
     * them.
     */
    filterScreenProps: { dataType: string } & Record<string, AnyValue>;
    /**
     * Returns additional route params for the screen with the list. If this function returns nothing, the screen
     * doesn't open. `reject` shows an error message.
     */
    precondition?: (
      formData: FormItems,
      reject: (errorMessage: string) => void,
    ) => Record<string, AnyValue> | null | false | undefined;
    /**
     * Whether the link beside the value deletes the value. By default, the link lets the patient select another value.
     */
    clearItem?: boolean;
    /** Renders the `component` of the item instead of the row. */
    useComponent?: boolean;
    /**
     * Only exists while the item shows an error message from `reject`. `ownMessage` is the item's previous error
     * message, which is restored when the patient selects a value.
     */
    refusal?: { ownMessage?: string };
  };

const ITEM_SELECTOR = 'Flow__Selectors/ItemSelector';

function FormRenderItem__ListBoxV3(props: ItemProps<ListBoxItem>) {
  const { item, setValue: createSetter, targetData } = props;
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();
  if (item.component && item.useComponent) return <item.component {...props} />;

  const setItem = createSetter(targetData, item.id);
  const showPreconditionError = (validatorErrorMessage: string) => {
    const refusal = item.refusal ?? { ownMessage: item.validatorErrorMessage };
    setItem('', { valid: false, validatorErrorMessage, refusal });
  };
  const openList = () => {
    const additionalParams = item.precondition ? item.precondition(props.getFormData(), showPreconditionError) : {};
    if (!additionalParams) return;
    const params: AnyValue = {
      ...item.filterScreenProps,
      ...additionalParams,
      data: resolveSetting(item.filterScreenProps.data, props),
      __sourceRequest: props.sourceRequest(),
      prevState: { key: routeKey, name: routeName },
      currentValue: item.value,
      extraScreenParams: { ...additionalParams.extraScreenParams, targetData, fieldName: item.id },
    };
    navigation.navigate(ITEM_SELECTOR, params, { pop: true });
  };
  const deleteValue = () => setItem(null);

  const defaultActionTitle = item.clearItem ? 'Delete' : Language.get('txt137');
  const defaultAction = item.clearItem ? deleteValue : openList;
  return (
    <ListSelection
      {...getRowProps(props)}
      icon={item.icon}
      title={item.title ? item.title(item) : getDefaultTitle(item.value)}
      onPress={item.disabled ? undefined : openList}
      actionTitle={item.actionTitle ?? defaultActionTitle}
      actionOnPress={item.disabled ? undefined : (item.actionOnPress ?? defaultAction)}
    />
  );
}

function getDefaultTitle(value: unknown) {
  if (typeof value === 'string') return value;
  return value ? 'Press to change value' : '';
}

export const listBoxV3: ItemType<ListBoxItem> = {
  Field: FormRenderItem__ListBoxV3,
  screenParamsHandler(setItem, { __selectorSource, value: selectedEntries }, { refusal }) {
    const selectedEntry = selectedEntries?.[0];
    if (__selectorSource !== ITEM_SELECTOR || !selectedEntry) return false;
    const previousErrorFields = refusal && { validatorErrorMessage: refusal.ownMessage, refusal: undefined };
    setItem(selectedEntry, previousErrorFields);
    return true;
  },
};
