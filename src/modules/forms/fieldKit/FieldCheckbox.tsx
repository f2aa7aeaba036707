import { useContext } from 'react';
import { View } from 'react-native';

import { SystemCheckbox, type SystemCheckboxProps } from '@/components/inputs/SystemCheckbox';

import { useFormField } from './contexts';
import { FrameContext } from './FormField';
import { getLabelStyle, getMarkColor, optionStyles } from './optionLook';

type BoxProps = Omit<SystemCheckboxProps, 'value' | 'onPress'>;

export type CheckboxOption = BoxProps & { id: string | number };

export function FieldCheckboxSingle({ fieldName, ...box }: BoxProps & { fieldName?: string }) {
  const { field, setField } = useFormField(fieldName);
  const { errorTie } = useContext(FrameContext);
  const toggle = () => setField({ value: !field?.value, valid: !field?.value || !field.required });
  return <SystemCheckbox errorTie={errorTie} {...box} value={field?.value} onPress={toggle} />;
}

type MultipleProps = { fieldName?: string; disabled?: boolean; options?: readonly CheckboxOption[] };

/** Its value is the ticked options. It passes no verdict on them. */
export function FieldCheckboxMultiple({ fieldName, disabled = false, options: given }: MultipleProps) {
  const { field, setField } = useFormField<CheckboxOption[]>(fieldName);
  const { title } = useContext(FrameContext);
  const options: MultipleProps['options'] = given ?? field?.options;
  if (!options) return null;

  const toggle = (option: CheckboxOption) =>
    setField((held) => {
      const ticked: CheckboxOption[] = held?.value ?? [];
      const others = ticked.filter(({ id }) => id !== option.id);
      return { value: others.length < ticked.length ? others : [...ticked, option] };
    });
  return (
    <View role="group" aria-label={title} style={optionStyles.list}>
      {options.map((option) => {
        const state = { disabled, selected: field?.value?.some(({ id }) => id === option.id) };
        return (
          <View key={option.id} style={[optionStyles.box, state.selected && optionStyles.chosen]}>
            <SystemCheckbox
              labelTextProps={getLabelStyle(state)}
              {...option}
              containerStyle={[optionStyles.row, option.containerStyle]}
              boxContainerStyle={[{ borderColor: getMarkColor(state) }, option.boxContainerStyle]}
              disabled={disabled}
              value={state.selected}
              onPress={() => toggle(option)}
            />
          </View>
        );
      })}
    </View>
  );
}
