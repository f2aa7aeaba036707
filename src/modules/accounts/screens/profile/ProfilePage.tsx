import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { AccountDeleteButton } from './AccountDeleteButton';
import { AlwaysShowModal } from './AlwaysShowModal';
import { KnownDetails, type KnownDetailsProps } from './KnownDetails';

type Props = KnownDetailsProps & { onLogOut: () => void };

const door = 'M14 4H5v16h9M10 12h10.5M17 8.5l3.5 3.5-3.5 3.5';

/** The account to be read, and the ways to leave it. */
export const ProfilePage = ({ onLogOut, ...known }: Props) => (
  <PlainScreen title="Edit Profile">
    <View style={styles.page}>
      <KnownDetails {...known} />
      <View style={styles.part}>
        <AccountDeleteButton />
        <AlwaysShowModal />
      </View>
      <Touchable onPress={onLogOut} style={[styles.part, styles.row]}>
        <View style={styles.icon}>
          <LineIcon path={door} />
        </View>
        <Text xClass="Body1">Logout</Text>
      </Touchable>
    </View>
  </PlainScreen>
);

const styles = StyleSheet.create({
  page: { gap: Theme.Spacing.MEDIUM, padding: Theme.Spacing.LARGE, paddingTop: Theme.Spacing.MEDIUM },
  part: { paddingTop: Theme.Spacing.BASE },
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  icon: { width: 24, height: 24 },
});
