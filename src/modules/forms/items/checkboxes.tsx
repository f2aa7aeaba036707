import { View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import type { StyledTextProps } from '@/components/text/StyledText';

import { type Option, optionLabel } from '../choices/option';
import { nameOf } from '../fields/words';
import type { FieldProps, ItemBase, ItemType } from '../types';

/** Its value is the ticked options, in the order in which they were ticked. */
export type CheckboxesListItem = ItemBase<readonly Option[]> & {
  type: 'checkboxes';
  options: readonly Option[];
  /** By option: 1 or 0, written with each press. The ticks follow the value. */
  selected?: Record<string, number>;
  textStyleProps?: StyledTextProps;
};

function FormRenderItem__Checkboxes(props: FieldProps<CheckboxesListItem>) {
  const { item, setValue, targetData, errorTie } = props;
  const ticked: readonly Option[] = Array.isArray(item.value) ? item.value : [];
  const isTicked = (option: Option) => ticked.some(({ id }) => id === option.id);

  const toggle = (option: Option) => {
    const value = isTicked(option) ? ticked.filter(({ id }) => id !== option.id) : [...ticked, option];
    const selected = { ...item.selected, [option.id]: isTicked(option) ? 0 : 1 };
    setValue?.(targetData, item.id)(value, { selected });
  };
  return (
    <View role="group" aria-label={nameOf(props)} {...errorTie}>
      {item.options.map((option) => (
        <SystemCheckbox
          key={option.id}
          value={isTicked(option)}
          disabled={item.disabled}
          checkboxLabel={optionLabel(option)}
          labelTextProps={item.textStyleProps}
          onPress={() => toggle(option)}
        />
      ))}
    </View>
  );
}

export const checkboxes: ItemType<CheckboxesListItem> = {
  Field: FormRenderItem__Checkboxes,
  validator: ({ value }) => ({ valid: Array.isArray(value) && value.length > 0 }),
};
