/*
 * Draws checkboxes whose state lives in the form field, not in the component: each press computes
 * a new value and hands it to `setField`, and the tick is read back from `field`. The single
 * checkbox stores a boolean together with its validity. The group stores an array of the ticked
 * option objects and finds them again by `id`. Title and error props come from
 * `FieldLabelContext`.
 */
import { useContext } from 'react';
import { View } from 'react-native';

import { SystemCheckbox, type SystemCheckboxProps } from '@/components/inputs/SystemCheckbox';

import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';
import { getLabelProps, getMarkColor, optionStyles } from './optionStyles';

type CheckboxProps = Omit<SystemCheckboxProps, 'value' | 'onPress'>;

export type CheckboxOption = CheckboxProps & { id: string | number };

export function FieldCheckboxSingle({ fieldName, ...checkboxProps }: CheckboxProps & { fieldName?: string }) {
  const { field, setField } = useFormField(fieldName);
  const { errorAriaProps } = useContext(FieldLabelContext);
  const toggle = () => {
    const newValue = !field?.value;
    // Unticking is only an error for a required field: `false || !true` gives false, while an
    // optional field stays valid either way. A field without a value counts as unticked, so its
    // first press gives true.
    setField({ value: newValue, valid: newValue || !field?.required });
  };
  return <SystemCheckbox errorAriaProps={errorAriaProps} {...checkboxProps} value={field?.value} onPress={toggle} />;
}

type MultipleProps = { fieldName?: string; disabled?: boolean; options?: readonly CheckboxOption[] };

/** The value of the field contains the ticked options, and isn't validated. */
export function FieldCheckboxMultiple({ fieldName, disabled = false, ...props }: MultipleProps) {
  const { field, setField } = useFormField<CheckboxOption[]>(fieldName);
  const { title } = useContext(FieldLabelContext);
  // Options passed as a prop win over those of the field. With neither, nothing is rendered.
  const options: MultipleProps['options'] = props.options ?? field?.options;
  if (!options) return null;

  const toggleOption = (option: CheckboxOption) =>
    setField((currentField) => {
      const tickedOptions: CheckboxOption[] = currentField?.value ?? [];
      // Compares ids because the stored objects may come from an earlier render. The array keeps
      // the order of ticking: pressing b, then a, gives [b, a], and pressing b again leaves [a].
      const wasTicked = tickedOptions.some(({ id }) => id === option.id);
      const otherTickedOptions = tickedOptions.filter(({ id }) => id !== option.id);
      return { value: wasTicked ? otherTickedOptions : [...tickedOptions, option] };
    });
  return (
    <View role="group" aria-label={title} style={optionStyles.list}>
      {options.map((option) => {
        const isTicked = field?.value?.some(({ id }) => id === option.id);
        const optionState = { disabled, selected: isTicked };
        return (
          <View key={option.id} style={[optionStyles.box, isTicked && optionStyles.selectedBox]}>
            <SystemCheckbox
              labelTextProps={getLabelProps(optionState)}
              {...option}
              containerStyle={[optionStyles.row, option.containerStyle]}
              boxContainerStyle={[{ borderColor: getMarkColor(optionState) }, option.boxContainerStyle]}
              disabled={disabled}
              value={isTicked}
              onPress={() => toggleOption(option)}
            />
          </View>
        );
      })}
    </View>
  );
}
