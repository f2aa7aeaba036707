import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export function SectionViewAllButton({ isBeingViewed, onPress }: { isBeingViewed?: boolean; onPress: () => void }) {
  return (
    <Touchable aria-expanded={!!isBeingViewed} onPress={onPress} style={[styles.pill, isBeingViewed && styles.dark]}>
      <Text xClass={isBeingViewed ? ['Button3', 'whiteColor'] : 'Button3'} allowFontScaling={false}>
        {isBeingViewed ? 'HIDE' : 'View All'}
      </Text>
    </Touchable>
  );
}

const { gray100, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  pill: {
    minWidth: 88,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray100,
  },
  dark: { borderColor: gray600, backgroundColor: gray600 },
});
