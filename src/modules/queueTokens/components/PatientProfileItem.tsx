import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/Avatar';

import { ArchivedOrMergedIndicator } from './ArchivedOrMergedIndicator';

type Props = { item: AvatarProps['avatarUser'] & { subtitle?: string; merged?: boolean } };

/** One person of a patient record: the doctor or the patient. */
export const PatientProfileItem = ({ item }: Props) => (
  <View style={styles.row}>
    <Avatar avatarUser={item} size={70} />
    <View style={styles.words}>
      <Text xClass="Title1">{item.name}</Text>
      {!!item.subtitle && <Text xClass={['Body1', 'labelColor']}>{item.subtitle}</Text>}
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
