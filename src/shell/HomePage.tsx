import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { ServerTime } from './ServerTime';
import { SupportWarning } from './support/SupportWarning';
import { NewVersion } from './version/NewVersion';

/** Where the signed-in app lands. */
export function HomePage() {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <View style={styles.screen}>
      <NewVersion />
      <SupportWarning />
      <Logo width={72} height={72} />
      <Text xClass="Headline" role="heading">
        Tessaline
      </Text>
      <ServerTime />
      <Button
        xClass="primary"
        title="Your account"
        onPress={() => navigation.navigate('Flow__Accounts/AccountProfile')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.BASE,
    backgroundColor: Theme.Colors.brand.white,
  },
});
