import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ScreenNames } from '@/modules/BabyBook/routeNames';

import { useBabies } from '../babies/useBabies';
import { useSelectedBaby } from '../babies/useSelectedBaby';

export function BabyBookChatBanner({ babyToken }: { babyToken: string }) {
  const navigation = useNavigation();
  const { babiesObj } = useBabies();
  const { selectedBabyToken } = useSelectedBaby();
  // The app selects a baby when the user opens the baby book for the first time.
  const hasOpenedBabyBook = !!selectedBabyToken;
  const hasBabyBook = !!babiesObj[babyToken];
  if (!hasBabyBook || !hasOpenedBabyBook) return null;

  const openBabyBook = () => navigation.navigate(ScreenNames.profileDashboard, { babyToken }, { pop: true });
  return (
    <Touchable onPress={openBabyBook} style={styles.banner}>
      <Text xClass={['Label2', 'white']}>View Your Baby Book</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  banner: { height: 24, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.Colors.brand.purple },
});
