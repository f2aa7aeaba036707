import { type StyleProp, View, type ViewStyle } from 'react-native';

import { RadioSelection, type RadioSelectionProps } from '@/components/inputs/RadioSelection';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';

import { optionLabel, type RadioOption } from './option';

type Props<Item> = Pick<RadioSelectionProps, 'selected' | 'disabled' | 'inverted'> & {
  item: Item;
  onPress?: (option: Item) => void;
  customRadioComponent?: RadioSelectionProps['radioComponent'];
  style?: StyleProp<ViewStyle>;
};

/** One of several options, with what it asks further once it is chosen. */
export function RadioItem<Item extends RadioOption>(props: Props<Item>) {
  const { item, selected, disabled, inverted } = props;
  const { labelComponent, containerStyle, contentStyle, labelTextProps } = item;
  return (
    <View style={props.style}>
      <RadioSelection
        {...{ selected, disabled, inverted, labelComponent, containerStyle, contentStyle, labelTextProps }}
        label={optionLabel(item)}
        radioComponent={props.customRadioComponent}
        onPress={() => props.onPress?.(item)}
      />
      {selected && renderNodeOrComponent(item.subcomponent, { selected, disabled })}
    </View>
  );
}
