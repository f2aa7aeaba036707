import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';
import { ScreenNames as InviteCodeScreens } from '@/modules/inviteCodes/routeNames';
import { ScreenNames as ProfileScreens } from '@/modules/profiles/routeNames';

/** The ways to the account's people, and to more of them. */
export function HomeLinks() {
  const navigation = useNavigation();
  return (
    <View style={styles.row}>
      <Button
        xClass="btn004Unselected"
        title="My profiles"
        onPress={() => navigation.navigate(ProfileScreens.MyProfiles)}
      />
      <Button
        xClass="btn004Unselected"
        title="Enter a code"
        onPress={() => navigation.navigate(InviteCodeScreens.InviteCodeScreen)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: Theme.Spacing.MEDIUM,
    paddingVertical: Theme.Spacing.MEDIUM,
  },
});
