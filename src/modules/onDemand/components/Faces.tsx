import { StyleSheet, View } from 'react-native';

import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

/** Some doctors' pictures, each a little over the next, and more so where room is short. */
export const Faces = ({ hits }: { hits: DirectoryDoctorHit[] }) => (
  <View aria-hidden testID="faces" style={styles.row}>
    {hits.map(({ _source }, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a doctor of two specialties stands here twice
      <View key={place} style={styles.place}>
        <DoctorAvatar size="small" avatar_url={_source.image} gender={_source.gender} style={styles.face} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', maxWidth: '100%' },
  place: { flexShrink: 1, alignItems: 'center' },
  face: { marginHorizontal: -2.5 },
});
