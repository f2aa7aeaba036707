import { StyleSheet, View } from 'react-native';

import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

/** The less space the row has, the more the avatars overlap. */
export const DoctorAvatars = ({ doctors }: { doctors: DirectoryDoctorHit[] }) => (
  <View aria-hidden testID="faces" style={styles.row}>
    {doctors.map(({ _source: doctor }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a doctor with two specialties is in the list twice
      <View key={index} style={styles.item}>
        <DoctorAvatar size="small" avatar_url={doctor.image} gender={doctor.gender} style={styles.avatar} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', maxWidth: '100%' },
  item: { flexShrink: 1, alignItems: 'center' },
  avatar: { marginHorizontal: -2.5 },
});
