import { StyleSheet, View } from 'react-native';

import type { Option, RadioOption } from '../choices/option';
import { RadioItem } from '../choices/RadioItem';
import { getAccessibleName } from '../fields/itemTexts';
import type { FieldProps, ItemBase, ItemType } from '../types';

/**
 * A list of options, each with a circle. For a few short options, `SelectionsItem` shows buttons instead. The value is
 * the id of the selected option.
 */
export type RadioListItem<ID extends Option['id'] = Option['id']> = ItemBase<ID> & {
  type: 'radio';
  options: readonly (RadioOption & { id: ID })[];
  /** "row" shows two options beside each other. The default is "column". */
  direction?: 'row' | 'column';
};

function FormRenderItem__Radio(props: FieldProps<RadioListItem>) {
  const { item, setValue: createSetter, targetData, errorAriaProps } = props;
  const setItem = createSetter?.(targetData, item.id);
  const isRow = item.direction === 'row';
  const selectOption = ({ id }: RadioOption) => {
    const isSelected = id === item.value;
    if (!isSelected) setItem?.(id);
  };
  return (
    <View role="radiogroup" aria-label={getAccessibleName(props)} {...errorAriaProps} style={isRow && styles.row}>
      {item.options.map((option) => (
        <RadioItem
          key={option.id}
          item={option}
          selected={option.id === item.value}
          disabled={item.disabled}
          onPress={selectOption}
          style={isRow && styles.halfWidth}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  halfWidth: { flexGrow: 1, flexBasis: '50%' },
});

export const radio: ItemType<RadioListItem> = {
  Field: FormRenderItem__Radio,
  validator: ({ options, value }) => ({ valid: options.some(({ id }) => id === value) }),
};
