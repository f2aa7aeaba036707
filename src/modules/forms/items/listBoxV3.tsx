import { useNavigation, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';

import { ListSelection, type ListSelectionProps } from '@/components/inputs/ListSelection';
import { Language } from '@/texts/Language';

import { type RowLook, rowOf } from '../fields/row';
import { drawn } from '../fields/words';
import type { FormDefined, FormItems, ItemBase, ItemFunction, ItemProps, ItemType } from '../types';

export type ListBoxItem<Value = unknown> = Omit<ItemBase<Value>, 'title' | 'subtitle'> &
  RowLook &
  Pick<ListSelectionProps, 'icon' | 'actionOnPress'> & {
    type: 'listBoxV3';
    title?: ItemFunction<[item: FormDefined], ReactNode>;
    /** The parameters of the selector; its `data` may be a function of the item's properties. */
    filterScreenProps: { dataType: string } & Record<string, FormDefined>;
    /** Gives further parameters, or nothing to keep the selector closed; `reject` says why. */
    precondition?: (
      formData: FormItems,
      reject: (message: string) => void,
    ) => Record<string, FormDefined> | null | false | undefined;
    /** The link of a filled row empties it. */
    clearItem?: boolean;
    /** The item's `component` is drawn in place of the row. */
    useComponent?: boolean;
    /** The item's own error, put aside while that of a refusal is shown. */
    refusal?: { ownMessage?: string };
  };

const ITEM_SELECTOR = 'Flow__Selectors/ItemSelector';

/** A row that opens a list on a screen of its own, and holds what is chosen there. */
function FormRenderItem__ListBoxV3(props: ItemProps<ListBoxItem>) {
  const { item, setValue, targetData } = props;
  const navigation = useNavigation();
  const { key, name } = useRoute();
  if (item.component && item.useComponent) return <item.component {...props} />;

  const write = setValue(targetData, item.id);
  const reject = (validatorErrorMessage: string) => {
    const refusal = item.refusal ?? { ownMessage: item.validatorErrorMessage };
    write('', { valid: false, validatorErrorMessage, refusal });
  };
  const open = () => {
    const extra = item.precondition ? item.precondition(props.getFormData(), reject) : {};
    if (!extra) return;
    const params: FormDefined = {
      ...item.filterScreenProps,
      ...extra,
      data: drawn(item.filterScreenProps.data, props),
      __sourceRequest: props.sourceRequest(),
      prevState: { key, name },
      currentValue: item.value,
      extraScreenParams: { ...extra.extraScreenParams, targetData, fieldName: item.id },
    };
    navigation.navigate(ITEM_SELECTOR, params, { pop: true });
  };

  const { value } = item;
  const plainTitle = typeof value === 'string' ? value : value ? 'Press to change value' : '';
  return (
    <ListSelection
      {...rowOf(props)}
      icon={item.icon}
      title={item.title ? item.title(item) : plainTitle}
      onPress={item.disabled ? undefined : open}
      actionTitle={item.actionTitle ?? (item.clearItem ? 'Delete' : Language.get('txt137'))}
      actionOnPress={item.disabled ? undefined : (item.actionOnPress ?? (item.clearItem ? () => write(null) : open))}
    />
  );
}

export const listBoxV3: ItemType<ListBoxItem> = {
  Field: FormRenderItem__ListBoxV3,
  screenParamsHandler: (write, { __selectorSource, value }, { refusal }) => {
    if (__selectorSource !== ITEM_SELECTOR || !value?.[0]) return false;
    write(value[0], refusal && { validatorErrorMessage: refusal.ownMessage, refusal: undefined });
    return true;
  },
};
