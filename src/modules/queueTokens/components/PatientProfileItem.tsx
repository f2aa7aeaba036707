import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';

import { ArchivedOrMergedIndicator } from './ArchivedOrMergedIndicator';
import { InfoBlock } from './InfoBlock';
import { type Person, withPicture } from './Layout__Picture';

type Props = { item: Person & { subtitle?: string; merged?: boolean } };

/** One person of a patient record: the doctor or the patient. */
export const PatientProfileItem = ({ item }: Props) => (
  <View style={styles.row}>
    <Avatar avatarUser={withPicture(item)} size={70} />
    <View style={styles.words}>
      <InfoBlock title={item.name} subtitle={item.subtitle} xClass="ProfileItem" />
      <ArchivedOrMergedIndicator merged={item.merged} />
    </View>
  </View>
);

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
  words: { flex: 1 },
});
