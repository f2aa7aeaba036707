import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

type Props = {
  /** Whether all items are shown. */
  isBeingViewed?: boolean;
  onPress: () => void;
};

/** A button that shows all items of a section, or hides them again. */
export function SectionViewAllButton({ isBeingViewed, onPress }: Props) {
  return (
    <Touchable
      aria-expanded={!!isBeingViewed}
      onPress={onPress}
      style={[styles.button, isBeingViewed && styles.darkButton]}
    >
      <Text xClass={isBeingViewed ? ['Button3', 'whiteColor'] : 'Button3'} allowFontScaling={false}>
        {isBeingViewed ? 'HIDE' : 'View All'}
      </Text>
    </Touchable>
  );
}

const { gray100, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  button: {
    minWidth: 88,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray100,
  },
  darkButton: { borderColor: gray600, backgroundColor: gray600 },
});
