import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { DoctorRecord } from '@/modules/queueTokens/types';

/** The baby's doctor at the head of a panel. */
export const DoctorHeader = ({ doctor, onBlue }: { doctor: DoctorRecord; onBlue?: boolean }) => (
  <View style={styles.line}>
    <DoctorAvatar size="larger" avatar_url={doctor.profile_url} />
    <View style={styles.names}>
      <Text role="heading" xClass={onBlue ? ['Title3', 'white'] : 'Title3'}>
        {doctor.displayname}
      </Text>
      <Text xClass={['Body3', onBlue ? 'white' : 'gray400']} numberOfLines={1}>
        {doctor.mainspecialty}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  line: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 2 },
});
