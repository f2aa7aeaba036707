import { StyleSheet, View } from 'react-native';

import { DoctorAvatar } from '@/components/widgets/DoctorAvatar';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

/** Some doctors' pictures, each a little over the next. */
export const Faces = ({ hits }: { hits: DirectoryDoctorHit[] }) => (
  <View aria-hidden testID="faces" style={styles.row}>
    {hits.map(({ _source }, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a doctor of two specialties stands here twice
      <DoctorAvatar key={place} size="small" avatar_url={_source.image} gender={_source.gender} style={styles.face} />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, face: { marginHorizontal: -2.5 } });
