/*
 * Shows options as a row of buttons that behave like radio buttons, and checks the selected value.
 * Titles and values are matched by index: a press writes the value at the position of the pressed
 * title, and the button whose value equals the item's value is drawn as selected. A press on the
 * selected button writes the same value again, so a selection can be replaced but not cleared
 * here. `optionsValidator` is shared with the items in `selections.tsx`.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';

import { getAccessibleName } from '../fields/itemTexts';
import type { FieldProps, ItemBase, ItemType, Validator } from '../types';

/** `options` contains the titles of the buttons. `values` contains the value of each button at the same index. */
export type ButtonOptions<Value = unknown> = { options: readonly string[]; values: readonly Value[] };

/** For new forms, use `SelectionsItem`. */
export type OptionsItem<Value = unknown> = ItemBase<Value> &
  ButtonOptions<Value> & {
    type: 'options';
    /**
     * `selected` and `normal` are applied after the default button props, so they can replace the
     * title, classes, style or disabled state. `onPress` comes after them and can't be replaced.
     */
    optionsProps?: { container?: StyleProp<ViewStyle>; selected?: ButtonProps; normal?: ButtonProps };
  };

const selectedButtonClasses = ['flex', 'horizontalSpace', 'nocaps', 'bookbutton'] as const;
const normalButtonClasses = ['secondary', 'border', ...selectedButtonClasses] as const;

function FormRenderItem__Options(props: FieldProps<OptionsItem>) {
  const { item, setValue: createSetter, targetData, errorAriaProps } = props;
  // `setValue` can be missing. The buttons are then still drawn, but a press does nothing.
  const setItem = createSetter?.(targetData, item.id);
  const {
    container: containerStyle,
    selected: selectedButtonProps,
    normal: normalButtonProps,
  } = item.optionsProps ?? {};
  return (
    <View
      role="radiogroup"
      aria-label={getAccessibleName(props)}
      {...errorAriaProps}
      style={[styles.row, containerStyle]}
    >
      {item.options.map((title, index) => {
        // Both lists need the same length. A title without a value gets undefined, which equals
        // the value of an unanswered item and would look selected.
        const optionValue = item.values[index];
        // Strict comparison: 1 doesn't match '1', and an object only matches the same instance.
        const isSelected = optionValue === item.value;
        return (
          <Button
            key={title}
            role="radio"
            aria-checked={isSelected}
            title={title}
            xClass={isSelected ? selectedButtonClasses : normalButtonClasses}
            disabled={item.disabled}
            style={styles.button}
            {...(isSelected ? selectedButtonProps : normalButtonProps)}
            onPress={() => setItem?.(optionValue)}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 10 },
  button: { minWidth: 0 },
});

/**
 * Tests membership rather than truthiness. With `values` [false, true], false is valid, while null
 * or undefined is invalid unless the list contains it.
 */
export const optionsValidator: Validator<ItemBase & ButtonOptions> = ({ values, value }) => ({
  valid: values.includes(value),
});

export const options: ItemType<OptionsItem> = { Field: FormRenderItem__Options, validator: optionsValidator };
