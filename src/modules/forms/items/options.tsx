import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';

import { nameOf } from '../fields/words';
import type { FieldProps, ItemBase, ItemType, Validator } from '../types';

/** Titles of buttons, and at the same places what they stand for. */
export type ButtonChoice<Value = unknown> = { options: readonly string[]; values: readonly Value[] };

/** In no form of the app: new ones take `SelectionsItem`. */
export type OptionsItem<Value = unknown> = ItemBase<Value> &
  ButtonChoice<Value> & {
    type: 'options';
    optionsProps?: { container?: StyleProp<ViewStyle>; selected?: ButtonProps; normal?: ButtonProps };
  };

const primaryButton = ['flex', 'horizontalSpace', 'nocaps', 'bookbutton'] as const;
const secondaryButton = ['secondary', 'border', ...primaryButton] as const;

function FormRenderItem__Options(props: FieldProps<OptionsItem>) {
  const { item, setValue, targetData, errorTie } = props;
  const { container, selected, normal } = item.optionsProps ?? {};
  return (
    <View role="radiogroup" aria-label={nameOf(props)} {...errorTie} style={[styles.row, container]}>
      {item.options.map((title, place) => {
        const isChosen = item.values[place] === item.value;
        return (
          <Button
            key={title}
            role="radio"
            aria-checked={isChosen}
            title={title}
            xClass={isChosen ? primaryButton : secondaryButton}
            disabled={item.disabled}
            style={styles.button}
            {...(isChosen ? selected : normal)}
            onPress={() => setValue?.(targetData, item.id)(item.values[place])}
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

export const optionsValidator: Validator<ItemBase & ButtonChoice> = ({ values, value }) => ({
  valid: values.includes(value),
});

export const options: ItemType<OptionsItem> = { Field: FormRenderItem__Options, validator: optionsValidator };
