/*
 * Renders one bordered row with a person's picture and, beside it, the name, the subtitle and an
 * indicator for merged records. The picture gets the person in the shape that `toAvatarUser`
 * returns, while the texts use the person's own fields.
 */
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';

import { ArchivedOrMergedIndicator } from './ArchivedOrMergedIndicator';
import { InfoBlock } from './InfoBlock';
import { type Person, toAvatarUser } from './Layout__Picture';

/**
 * The subtitle isn't taken from the person's details: the caller adds it, for example "Doctor" or
 * "Patient".
 */
type Props = { item: Person & { subtitle?: string; merged?: boolean } };

export const PatientProfileItem = ({ item: person }: Props) => (
  <View style={styles.row}>
    <Avatar avatarUser={toAvatarUser(person)} size={70} />
    <View style={styles.texts}>
      <InfoBlock title={person.name} subtitle={person.subtitle} xClass="ProfileItem" />
      <ArchivedOrMergedIndicator merged={person.merged} />
    </View>
  </View>
);

/**
 * `flex: 1` gives the texts the width that the picture leaves in the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Theme.Spacing.MEDIUM,
    padding: Theme.Spacing.MEDIUM,
    borderWidth: 1,
    borderRadius: Theme.Borders.radius.default,
    borderColor: Theme.Colors.brand.gray200,
  },
  texts: { flex: 1 },
});
