import { type ComponentType, type ReactNode, useContext } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { RadioSelection, type RadioSelectionProps } from '@/components/inputs/RadioSelection';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';

import { itemIDComparison } from './comparisons';
import { FormFieldComparisonLogicContext, FormFieldNameContext, useFieldName, useFormField } from './contexts';
import { FieldLabelContext } from './FormField';
import { getLabelProps, getMarkColor, optionStyles } from './optionStyles';
import type { Comparison } from './types';

type OptionState = { selected?: boolean; disabled?: boolean };

type RadioItemProps = Omit<RadioSelectionProps, 'selected' | 'onPress'> & {
  /** The value of the field while this option is selected. */
  item: unknown;
  /** Rendered below the option while it is selected. */
  subcomponent?: ReactNode | ComponentType<OptionState>;
  /** By default, another press of the selected option deselects it. */
  disableDeselection?: boolean;
  radioItemWrapperStyle?: StyleProp<ViewStyle>;
};

type GroupProps = {
  fieldName?: string;
  /**
   * While an option is selected, the value of the field is `{ id }`. For options with other values, pass `RadioItem`
   * children.
   */
  options?: readonly (Omit<RadioItemProps, 'item'> & { id: string | number })[];
  disabled?: boolean;
  /** Decides which option is selected. By default, compares the `id` of the values. */
  comparisonLogic?: Comparison;
  disableDeselection?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The form has to validate the selected value, because the group doesn't set the field's `valid`. */
export function FieldRadioGroup(props: GroupProps) {
  const { options, disabled: isGroupDisabled = false, disableDeselection } = props;
  const fieldName = useFieldName(props.fieldName);
  const { field } = useFormField(fieldName);
  const { title, errorAriaProps } = useContext(FieldLabelContext);
  const compareValues = props.comparisonLogic ?? field?.comparisonLogic ?? itemIDComparison;
  return (
    <FormFieldNameContext value={fieldName}>
      <FormFieldComparisonLogicContext value={compareValues}>
        <View role="radiogroup" aria-label={title} {...errorAriaProps} style={[optionStyles.list, props.style]}>
          {options?.map(({ id, disabled: isOptionDisabled = isGroupDisabled, ...radioProps }) => {
            const optionValue = { id };
            return (
              <RadioItem
                key={id}
                {...radioProps}
                item={optionValue}
                disabled={isOptionDisabled}
                disableDeselection={disableDeselection}
              />
            );
          })}
          {props.children}
        </View>
      </FormFieldComparisonLogicContext>
    </FormFieldNameContext>
  );
}

export function RadioItem(props: RadioItemProps) {
  const { item: optionValue, subcomponent, disableDeselection, radioItemWrapperStyle, ...radioProps } = props;
  const { field, setField } = useFormField();
  const compareValues = useContext(FormFieldComparisonLogicContext);
  const isSelected = compareValues(field?.value, optionValue);
  const optionState = { selected: isSelected, disabled: radioProps.disabled };

  const handlePress = () => {
    // Pressing a selected option again deselects it if its value is a text or a number. An option with an `{ id }`
    // stays selected, because each render creates a new object, which `===` never matches.
    const isDeselection = field?.value === optionValue;
    if (!isDeselection) setField({ value: optionValue });
    else if (!disableDeselection) setField({ value: null });
  };
  return (
    <View style={[optionStyles.box, isSelected && optionStyles.selectedBox, radioItemWrapperStyle]}>
      <RadioSelection
        {...radioProps}
        {...optionState}
        radioComponent={radioProps.radioComponent ?? RadioButton}
        labelTextProps={radioProps.labelTextProps ?? getLabelProps(optionState)}
        containerStyle={[optionStyles.row, radioProps.containerStyle]}
        onPress={handlePress}
      />
      {isSelected && !!subcomponent && (
        <View style={optionStyles.subcomponent}>{renderNodeOrComponent(subcomponent, optionState)}</View>
      )}
    </View>
  );
}

type RadioButtonProps = OptionState & { width?: number; height?: number };

function RadioButton({ width = 20, height = 20, ...optionState }: RadioButtonProps) {
  const color = getMarkColor(optionState);
  return (
    <Svg aria-hidden width={width} height={height} viewBox="0 0 20 20">
      <Circle cx={10} cy={10} r={9} fill="none" stroke={color} strokeWidth={1.5} />
      {!!optionState.selected && <Circle cx={10} cy={10} r={5.5} fill={color} />}
    </Svg>
  );
}
