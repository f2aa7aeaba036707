import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { ButtonProps } from '@/components/buttons/Button';
import { RadioButton } from '@/components/buttons/RadioButton';
import { Text } from '@/components/text/StyledText';

import { nameOf } from '../fields/words';
import type { FieldProps, ItemBase, ItemType } from '../types';
import { type ButtonChoice, optionsValidator } from './options';

/** Its value stands in `values`, at the place of the chosen title. */
export type SelectionsItem<Value = unknown> = ItemBase<Value> &
  ButtonChoice<Value> & {
    type: 'selections';
    direction?: 'row' | 'column';
    selectionProps?: { container?: StyleProp<ViewStyle>; buttonContainer?: StyleProp<ViewStyle> };
    selectedProps?: { selected?: ButtonProps; normal?: ButtonProps };
  };

/** Buttons of which one can be chosen. A second press takes the choice back. */
export function RenderItem__Selections(props: FieldProps<SelectionsItem>) {
  const { item, setValue, targetData, errorTie } = props;
  const { selectionProps = {}, selectedProps = {} } = item;
  const layout = item.direction === 'column' ? styles.column : styles.row;
  return (
    <View role="radiogroup" aria-label={nameOf(props)} {...errorTie} style={[layout, selectionProps.container]}>
      {item.options.map((title, place) => {
        const isChosen = item.values[place] === item.value;
        return (
          <View key={title} style={selectionProps.buttonContainer}>
            <RadioButton
              isChosen={isChosen}
              title={title}
              disabled={item.disabled}
              {...(isChosen ? selectedProps.selected : selectedProps.normal)}
              onPress={() => setValue?.(targetData, item.id)(isChosen ? null : item.values[place])}
            />
          </View>
        );
      })}
    </View>
  );
}

const PreviewFormRenderItem__Selections = ({ item: { options, values, value } }: FieldProps<SelectionsItem>) => (
  <Text xClass="Body1">{value == null ? 'No value selected' : (options[values.indexOf(value)] ?? 'Unknown')}</Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  column: { alignItems: 'flex-start', gap: 10 },
});

export const selections: ItemType<SelectionsItem> = {
  Field: RenderItem__Selections,
  validator: optionsValidator,
  Preview: PreviewFormRenderItem__Selections,
};
