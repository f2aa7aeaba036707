/*
 * Draws short options as radio buttons in a row or column, and shows the title of the selected
 * option in read-only mode. Titles and values belong together by index, both when a button writes
 * its value and when the preview looks up a title. A press on the selected button writes null,
 * which `optionsValidator` rejects unless `values` contains null. An item whose selection was
 * cleared is therefore invalid by this check.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { ButtonProps } from '@/components/buttons/Button';
import { RadioButton } from '@/components/buttons/RadioButton';
import { Text } from '@/components/text/StyledText';

import { getAccessibleName } from '../fields/itemTexts';
import type { FieldProps, ItemBase, ItemType } from '../types';
import { type ButtonOptions, optionsValidator } from './options';

/**
 * A few short options, such as "Male" and "Female", each as a button. For longer options, use `RadioListItem`. A second
 * press on the selected button clears the value.
 */
export type SelectionsItem<Value = unknown> = ItemBase<Value> &
  ButtonOptions<Value> & {
    type: 'selections';
    /** The default is "row". */
    direction?: 'row' | 'column';
    /**
     * `container` styles the whole group and is applied after the direction style, so it can
     * override the gap or direction. `buttonContainer` styles the wrapper around each button.
     */
    selectionProps?: { container?: StyleProp<ViewStyle>; buttonContainer?: StyleProp<ViewStyle> };
    /**
     * Additional button props for each state. They can replace the title or the disabled state,
     * but not `onPress`, which is set after them.
     */
    selectedProps?: { selected?: ButtonProps; normal?: ButtonProps };
  };

export function RenderItem__Selections(props: FieldProps<SelectionsItem>) {
  const { item, setValue: createSetter, targetData, errorAriaProps } = props;
  // Undefined if the form passes no `setValue`. Presses then have no effect.
  const setItemValue = createSetter?.(targetData, item.id);
  const { options: titles, values, selectionProps = {}, selectedProps = {} } = item;
  const groupStyle = item.direction === 'column' ? styles.column : styles.row;
  return (
    <View
      role="radiogroup"
      aria-label={getAccessibleName(props)}
      {...errorAriaProps}
      style={[groupStyle, selectionProps.container]}
    >
      {titles.map((title, index) => {
        const optionValue = values[index];
        // Compares strictly, so a draft with '1' selects no button whose value is 1.
        const isSelected = optionValue === item.value;
        return (
          <View key={title} style={selectionProps.buttonContainer}>
            <RadioButton
              isChosen={isSelected}
              title={title}
              disabled={item.disabled}
              {...(isSelected ? selectedProps.selected : selectedProps.normal)}
              onPress={() => setItemValue?.(isSelected ? null : optionValue)}
            />
          </View>
        );
      })}
    </View>
  );
}

/**
 * Turns the stored value back into its title. With `values` [1, 2] and the value 2, `indexOf`
 * returns 1, which leads to the second title.
 */
function PreviewFormRenderItem__Selections({ item }: FieldProps<SelectionsItem>) {
  const { options, values, value } = item;
  // For a value that isn't in the list, `indexOf` returns -1. There is no title at that index, so
  // the fallback applies.
  const selectedTitle = options[values.indexOf(value)] ?? 'Unknown';
  // Only null and undefined count as no selection. Values such as 0 and false still show their
  // titles.
  return <Text xClass="Body1">{value == null ? 'No value selected' : selectedTitle}</Text>;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  column: { alignItems: 'flex-start', gap: 10 },
});

export const selections: ItemType<SelectionsItem> = {
  Field: RenderItem__Selections,
  validator: optionsValidator,
  Preview: PreviewFormRenderItem__Selections,
};
