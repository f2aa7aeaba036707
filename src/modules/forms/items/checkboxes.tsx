import { View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import type { StyledTextProps } from '@/components/text/StyledText';

import { getOptionLabel, type Option } from '../choices/option';
import { getAccessibleName } from '../fields/itemTexts';
import type { FieldProps, ItemBase, ItemType } from '../types';

/** The value contains the ticked options, in the order in which the patient has ticked them. */
export type CheckboxesListItem = ItemBase<readonly Option[]> & {
  type: 'checkboxes';
  options: readonly Option[];
  /** Contains 1 for each ticked option and 0 for each option that was unticked again, by option id. */
  selected?: Record<string, number>;
  textStyleProps?: StyledTextProps;
};

function FormRenderItem__Checkboxes(props: FieldProps<CheckboxesListItem>) {
  const { item, setValue: createSetter, targetData, errorAriaProps } = props;
  const setItem = createSetter?.(targetData, item.id);
  const tickedOptions: readonly Option[] = Array.isArray(item.value) ? item.value : [];
  // Compare the ids, because the value may come from a draft, which contains copies of the options.
  const isTicked = (option: Option) => tickedOptions.some(({ id }) => id === option.id);

  const toggleOption = (option: Option) => {
    const wasTicked = isTicked(option);
    const otherTickedOptions = tickedOptions.filter(({ id }) => id !== option.id);
    const newValue = wasTicked ? otherTickedOptions : [...tickedOptions, option];
    // Unlike the value, `selected` also contains the options that were unticked again.
    const selected = { ...item.selected, [option.id]: wasTicked ? 0 : 1 };
    setItem?.(newValue, { selected });
  };
  return (
    <View role="group" aria-label={getAccessibleName(props)} {...errorAriaProps}>
      {item.options.map((option) => (
        <SystemCheckbox
          key={option.id}
          value={isTicked(option)}
          disabled={item.disabled}
          checkboxLabel={getOptionLabel(option)}
          labelTextProps={item.textStyleProps}
          onPress={() => toggleOption(option)}
        />
      ))}
    </View>
  );
}

export const checkboxes: ItemType<CheckboxesListItem> = {
  Field: FormRenderItem__Checkboxes,
  validator: ({ value }) => ({ valid: Array.isArray(value) && value.length > 0 }),
};
