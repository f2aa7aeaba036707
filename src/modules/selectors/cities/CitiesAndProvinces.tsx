import { memo } from 'react';
import { View } from 'react-native';

import { RadioSelection } from '@/components/inputs/RadioSelection';

import type { RowProps } from '../items/types';
import type { City } from './cities';

const rowStyle = { paddingBottom: 10 };

/** The row of one city in the item selector. */
export const CitiesAndProvinces = memo(function CitiesAndProvinces({ item: city, selected, onPress }: RowProps<City>) {
  const label = [city.name, city.province, city.region].filter(Boolean).join(', ');
  return (
    <View style={rowStyle}>
      <RadioSelection label={label} selected={selected} onPress={() => onPress(city)} />
    </View>
  );
});
