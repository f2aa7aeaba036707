import { View } from 'react-native';

import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps } from '@/modules/forms/types';

import { defaultStarRating, isAllRated, updateStars } from '../../stars/ratings';
import { StarRatingWithTitle } from '../../stars/StarRating';
import type { Rating } from '../../types';

export type StarRatingItem = CustomItem<readonly Rating[], object>;

const listStyle = { gap: 25 };

export function RenderItem__StarRating({ item, targetData, setValue: createSetter }: ItemProps<StarRatingItem>) {
  const ratings = item.value ?? defaultStarRating;
  const selectStars = (stars: number, ratingIndex: number) => {
    const setRatings = createSetter(targetData, item.id);
    setRatings(updateStars(ratings, { ratingIndex, stars }));
  };
  return (
    <View style={listStyle}>
      {ratings.map((rating, index) => (
        <StarRatingWithTitle key={rating.id ?? index} {...rating} index={index} onStarSelect={selectStars} />
      ))}
    </View>
  );
}

// `null` means that the item shows no error until the patient submits the form.
RenderItem__StarRating.__validator = ({ value }: StarRatingItem) => ({ valid: isAllRated(value) || null });
