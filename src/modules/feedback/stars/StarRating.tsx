import Star from '@tabler/icons/filled/star.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

import type { Rating } from '../types';

const SIDE = 40;
const colours = { filled: '#FDB573', empty: '#FCEBD9' };

type Props = Pick<Rating, 'starRating' | 'numberOfStars'> & {
  onStarSelected?: (stars: number) => void;
  disabled?: boolean;
  /** What a screen reader calls the row. */
  label?: string;
};

/** Every star shows its number until one is chosen; then only that one does. */
export function StarRating({ starRating, numberOfStars = 5, onStarSelected, disabled, label = 'Rating' }: Props) {
  const chosen = starRating ?? 0;
  return (
    <View role="radiogroup" aria-label={label} style={styles.row}>
      {Array.from({ length: numberOfStars }, (_, index) => index + 1).map((value) => (
        <Touchable
          key={value}
          role="radio"
          aria-label={value === 1 ? '1 star' : `${value} stars`}
          aria-checked={value === chosen}
          disabled={disabled}
          onPress={() => onStarSelected?.(value)}
          style={styles.star}
        >
          <Star width={SIDE} height={SIDE} color={value <= chosen ? colours.filled : colours.empty} />
          {(!chosen || value === chosen) && (
            <Text xClass={['Label1', 'darkOrange', 'textCenter']} allowFontScaling={false} style={styles.number}>
              {value}
            </Text>
          )}
        </Touchable>
      ))}
    </View>
  );
}

type RowProps = Rating & {
  index: number;
  onStarSelect: (stars: number, index: number) => void;
  centered?: boolean;
  disabled?: boolean;
};

export function StarRatingWithTitle({ description, index, onStarSelect, centered, ...row }: RowProps) {
  return (
    <View style={centered && styles.centred}>
      {!!description && (
        <Text xClass={centered ? 'textCenter' : undefined} style={styles.description}>
          {description}
        </Text>
      )}
      <StarRating
        {...row}
        label={typeof description === 'string' ? description : undefined}
        onStarSelected={(stars) => onStarSelect(stars, index)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  star: { width: SIDE, height: SIDE, marginHorizontal: 2.5 },
  number: { position: 'absolute', top: 14, left: 0, right: 0, lineHeight: 14 },
  centred: { alignItems: 'center' },
  description: { marginBottom: 10 },
});
