/*
 * Draws a row of pressable stars and reports the number of the pressed one. The components keep no
 * state: the caller passes `starRating` back in after a press. `StarRatingWithTitle` adds a title
 * and tells the caller which rating was pressed, so several can share one handler.
 */
import Star from '@tabler/icons/filled/star.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

import type { Rating } from '../types';

const STAR_SIZE = 40;
const starColors = { filled: '#FDB573', empty: '#FCEBD9' };

type Props = Pick<Rating, 'starRating' | 'numberOfStars'> & {
  onStarSelected?: (stars: number) => void;
  disabled?: boolean;
  /** The name of the rating for screen readers. */
  label?: string;
};

export function StarRating({ starRating, numberOfStars = 5, onStarSelected, disabled, label = 'Rating' }: Props) {
  // A missing rating counts as 0, which no star has as its number, so no star is filled or
  // checked.
  const selectedStarNumber = starRating ?? 0;
  const isRated = selectedStarNumber > 0;
  const starNumbers = Array.from({ length: numberOfStars }, (_, index) => index + 1);
  return (
    <View role="radiogroup" aria-label={label} style={styles.stars}>
      {starNumbers.map((starNumber) => {
        // With 3 of 5 selected, stars 1 to 3 are filled, but only star 3 is checked and shows its
        // number. Before any selection, all five are empty and show their numbers.
        const isSelected = starNumber === selectedStarNumber;
        const isFilled = starNumber <= selectedStarNumber;
        const showsNumber = isSelected || !isRated;
        return (
          <Touchable
            key={starNumber}
            role="radio"
            aria-label={starNumber === 1 ? '1 star' : `${starNumber} stars`}
            aria-checked={isSelected}
            disabled={disabled}
            onPress={() => onStarSelected?.(starNumber)}
            style={styles.star}
          >
            <Star width={STAR_SIZE} height={STAR_SIZE} color={isFilled ? starColors.filled : starColors.empty} />
            {showsNumber && (
              <Text xClass={['Label1', 'darkOrange', 'textCenter']} allowFontScaling={false} style={styles.number}>
                {starNumber}
              </Text>
            )}
          </Touchable>
        );
      })}
    </View>
  );
}

type TitledProps = Rating & {
  index: number;
  onStarSelect: (stars: number, index: number) => void;
  centered?: boolean;
  disabled?: boolean;
};

/**
 * `description` is taken out of the props to serve as the title. It may be a React element, which
 * can't be a screen reader label. In that case `label` is undefined, and `StarRating` falls back
 * to "Rating".
 */
export function StarRatingWithTitle({ description: title, index, onStarSelect, centered, ...starProps }: TitledProps) {
  return (
    <View style={centered && styles.centered}>
      {!!title && (
        <Text xClass={centered ? 'textCenter' : undefined} style={styles.title}>
          {title}
        </Text>
      )}
      <StarRating
        {...starProps}
        label={typeof title === 'string' ? title : undefined}
        onStarSelected={(stars) => onStarSelect(stars, index)}
      />
    </View>
  );
}

/**
 * The number lies over the star at fixed offsets, which is why its font scaling is turned off.
 */
const styles = StyleSheet.create({
  stars: { flexDirection: 'row' },
  star: { width: STAR_SIZE, height: STAR_SIZE, marginHorizontal: 2.5 },
  number: { position: 'absolute', top: 14, left: 0, right: 0, lineHeight: 14 },
  centered: { alignItems: 'center' },
  title: { marginBottom: 10 },
});
