import { StyleSheet, View } from 'react-native';

import type { Option, RadioOption } from '../choices/option';
import { RadioItem } from '../choices/RadioItem';
import { nameOf } from '../fields/words';
import type { FieldProps, ItemBase, ItemType } from '../types';

/** Its value is the id of the chosen option. */
export type RadioListItem<ID extends Option['id'] = Option['id']> = ItemBase<ID> & {
  type: 'radio';
  options: readonly (RadioOption & { id: ID })[];
  /** "row" puts two options on a line. */
  direction?: 'row' | 'column';
};

function FormRenderItem__Radio(props: FieldProps<RadioListItem>) {
  const { item, setValue, targetData, errorTie } = props;
  const isRow = item.direction === 'row';
  const choose = ({ id }: RadioOption) => {
    if (id !== item.value) setValue?.(targetData, item.id)(id);
  };
  return (
    <View role="radiogroup" aria-label={nameOf(props)} {...errorTie} style={isRow && styles.row}>
      {item.options.map((option) => (
        <RadioItem
          key={option.id}
          item={option}
          selected={option.id === item.value}
          disabled={item.disabled}
          onPress={choose}
          style={isRow && styles.half}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  half: { flexGrow: 1, flexBasis: '50%' },
});

export const radio: ItemType<RadioListItem> = {
  Field: FormRenderItem__Radio,
  validator: ({ options, value }) => ({ valid: options.some(({ id }) => id === value) }),
};
