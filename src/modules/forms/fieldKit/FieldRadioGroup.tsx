import { type ComponentType, type ReactNode, useContext } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { RadioSelection, type RadioSelectionProps } from '@/components/inputs/RadioSelection';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';

import { itemIDComparison } from './comparisons';
import { FormFieldComparisonLogicContext, FormFieldNameContext, useFieldName, useFormField } from './contexts';
import { FrameContext } from './FormField';
import { getLabelStyle, getMarkColor, optionStyles } from './optionLook';
import type { Comparison } from './types';

type MarkProps = { selected?: boolean; disabled?: boolean };

type RadioItemProps = Omit<RadioSelectionProps, 'selected' | 'onPress'> & {
  /** What the field holds while this option is chosen. */
  item: unknown;
  /** Stands in the option's box while it is chosen. */
  subcomponent?: ReactNode | ComponentType<MarkProps>;
  /** A second press keeps the choice. */
  disableDeselection?: boolean;
  radioItemWrapperStyle?: StyleProp<ViewStyle>;
};

type GroupProps = {
  fieldName?: string;
  /** The field holds the chosen one as `{ id }`. They stand before the children. */
  options?: readonly (Omit<RadioItemProps, 'item'> & { id: string | number })[];
  disabled?: boolean;
  /** By `id` unless this or the field has another. */
  comparisonLogic?: Comparison;
  disableDeselection?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** One of several options. It passes no verdict on the choice. */
export function FieldRadioGroup({ options, disabled = false, disableDeselection, ...props }: GroupProps) {
  const name = useFieldName(props.fieldName);
  const { field } = useFormField(name);
  const { title, errorTie } = useContext(FrameContext);
  return (
    <FormFieldNameContext value={name}>
      <FormFieldComparisonLogicContext value={props.comparisonLogic ?? field?.comparisonLogic ?? itemIDComparison}>
        <View role="radiogroup" aria-label={title} {...errorTie} style={[optionStyles.list, props.style]}>
          {options?.map(({ id, ...option }) => (
            <RadioItem
              key={id}
              {...option}
              item={{ id }}
              disabled={option.disabled ?? disabled}
              disableDeselection={disableDeselection}
            />
          ))}
          {props.children}
        </View>
      </FormFieldComparisonLogicContext>
    </FormFieldNameContext>
  );
}

/** Setting the very value that is held takes it back. */
function useRadioField(fieldName?: string) {
  const { field, setField } = useFormField(fieldName);
  return { field, setRadioFieldValue: (item: unknown) => setField({ value: field?.value === item ? null : item }) };
}

export function RadioItem({ item, subcomponent, disableDeselection, radioItemWrapperStyle, ...row }: RadioItemProps) {
  const { field, setRadioFieldValue } = useRadioField();
  const compare = useContext(FormFieldComparisonLogicContext);
  const state = { selected: compare(field?.value, item), disabled: row.disabled };

  const choose = () => {
    if (!disableDeselection || item !== field?.value) setRadioFieldValue(item);
  };
  return (
    <View style={[optionStyles.box, state.selected && optionStyles.chosen, radioItemWrapperStyle]}>
      <RadioSelection
        {...row}
        {...state}
        radioComponent={row.radioComponent ?? RadioButton}
        labelTextProps={row.labelTextProps ?? getLabelStyle(state)}
        containerStyle={[optionStyles.row, row.containerStyle]}
        onPress={choose}
      />
      {state.selected && !!subcomponent && (
        <View style={optionStyles.below}>{renderNodeOrComponent(subcomponent, state)}</View>
      )}
    </View>
  );
}

const RadioButton = ({ width = 20, height = 20, ...state }: MarkProps & { width?: number; height?: number }) => (
  <Svg aria-hidden width={width} height={height} viewBox="0 0 20 20">
    <Circle cx={10} cy={10} r={9} fill="none" stroke={getMarkColor(state)} strokeWidth={1.5} />
    {!!state.selected && <Circle cx={10} cy={10} r={5.5} fill={getMarkColor(state)} />}
  </Svg>
);
