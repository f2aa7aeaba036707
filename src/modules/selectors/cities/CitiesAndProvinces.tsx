import { memo } from 'react';
import { View } from 'react-native';

import { RadioSelection } from '@/components/inputs/RadioSelection';

import type { RowProps } from '../items/types';
import type { City } from './cities';

const gap = { paddingBottom: 10 };

export const CitiesAndProvinces = memo(function CitiesAndProvinces({ item, selected, onPress }: RowProps<City>) {
  const label = [item.name, item.province, item.region].filter(Boolean).join(', ');
  return (
    <View style={gap}>
      <RadioSelection label={label} selected={selected} onPress={() => onPress(item)} />
    </View>
  );
});
