/*
 * Lays out the profile page: the details on top, then the account deletion, and the logout row at
 * the bottom. `onLogOut` is split off for that row, and the other props pass through to
 * `ProfileDetails` unchanged, so a prop added there needs no change here.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { AccountDeleteButton } from './AccountDeleteButton';
import { AlwaysShowModal } from './AlwaysShowModal';
import { ProfileDetails, type ProfileDetailsProps } from './ProfileDetails';

type Props = ProfileDetailsProps & { onLogOut: () => void };

const doorPath = 'M14 4H5v16h9M10 12h10.5M17 8.5l3.5 3.5-3.5 3.5';

export const ProfilePage = ({ onLogOut, ...detailsProps }: Props) => (
  <PlainScreen title="Edit Profile">
    <View style={styles.page}>
      <ProfileDetails {...detailsProps} />
      <View style={styles.section}>
        <AccountDeleteButton />
        <AlwaysShowModal />
      </View>
      <Touchable onPress={onLogOut} style={[styles.section, styles.row]}>
        <View style={styles.icon}>
          <LineIcon path={doorPath} />
        </View>
        <Text xClass="Body1">Logout</Text>
      </Touchable>
    </View>
  </PlainScreen>
);

/**
 * On `page`, the specific `paddingTop` wins over `padding`: the top gets MEDIUM, the other three
 * sides LARGE. The padding of `section` adds to the gap between the blocks.
 */
const styles = StyleSheet.create({
  page: { gap: Theme.Spacing.MEDIUM, padding: Theme.Spacing.LARGE, paddingTop: Theme.Spacing.MEDIUM },
  section: { paddingTop: Theme.Spacing.BASE },
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  icon: { width: 24, height: 24 },
});
