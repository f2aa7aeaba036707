import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Language } from '@/texts/Language';

import { openStore } from './versionCheck';
import { isAppOutdatedProps } from './versions';

/** A card that opens the app store. The card is only shown if there is a newer version of the app. */
export function NewVersion() {
  const isOutdated = useAppSelector((state) => isAppOutdatedProps(state.System));
  if (!isOutdated) return null;

  const updateAvailable = Language.get('txt315');
  const pressToUpdate = Language.get('txt316');
  return (
    <Touchable style={styles.card} onPress={openStore}>
      <View style={styles.icon}>
        <LineIcon
          fill="white"
          path="M7 2h10a2 2 0 0 1 2 2v16a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2M12 7v8M9 12l3 3 3-3M9 18h6"
        />
      </View>
      <View style={styles.texts}>
        <Text xClass={['Title3', 'white']}>{updateAvailable}</Text>
        <Text xClass={['Body3', 'white']}>{pressToUpdate}</Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Theme.Spacing.BASE,
    width: '100%',
    padding: Theme.Spacing.BASE,
    backgroundColor: Theme.Colors.brand.crimson,
  },
  icon: { width: 44, height: 44 },
  texts: { flex: 1 },
});
