import { type StyleProp, View, type ViewStyle } from 'react-native';

import { RadioSelection, type RadioSelectionProps } from '@/components/inputs/RadioSelection';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';

import { getOptionLabel, type RadioOption } from './option';

type Props<Item> = Pick<RadioSelectionProps, 'selected' | 'disabled' | 'inverted'> & {
  item: Item;
  onPress?: (item: Item) => void;
  customRadioComponent?: RadioSelectionProps['radioComponent'];
  style?: StyleProp<ViewStyle>;
};

export function RadioItem<Item extends RadioOption>(props: Props<Item>) {
  const { item, onPress, customRadioComponent, style, ...radioProps } = props;
  const { selected, disabled } = radioProps;
  return (
    <View style={style}>
      <RadioSelection
        {...radioProps}
        label={getOptionLabel(item)}
        labelComponent={item.labelComponent}
        labelTextProps={item.labelTextProps}
        containerStyle={item.containerStyle}
        contentStyle={item.contentStyle}
        radioComponent={customRadioComponent}
        onPress={() => onPress?.(item)}
      />
      {selected && renderNodeOrComponent(item.subcomponent, { selected, disabled })}
    </View>
  );
}
