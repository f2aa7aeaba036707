import { View } from 'react-native';

import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps } from '@/modules/forms/types';

import { defaultStarRating, isAllRated, withStars } from '../../stars/ratings';
import { StarRatingWithTitle } from '../../stars/StarRating';
import type { Rating } from '../../types';

export type StarItem = CustomItem<readonly Rating[], object>;

const apart = { gap: 25 };

export function RenderItem__StarRating({ item, targetData, setValue }: ItemProps<StarItem>) {
  const rows = item.value ?? defaultStarRating;
  const choose = (stars: number, index: number) => setValue(targetData, item.id)(withStars(rows, stars, index));
  return (
    <View style={apart}>
      {rows.map((row, index) => (
        <StarRatingWithTitle key={row.id ?? index} {...row} index={index} onStarSelect={choose} />
      ))}
    </View>
  );
}

RenderItem__StarRating.__validator = ({ value }: StarItem) => ({ valid: isAllRated(value) || null });
