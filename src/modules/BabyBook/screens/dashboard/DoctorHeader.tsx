/*
 * Shows a doctor's picture beside the name and main specialty, in white text if the background is
 * blue.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { StoredDoctor } from '@/modules/queueTokens/types';

type Props = { doctor: StoredDoctor; hasBlueBackground?: boolean };

export const DoctorHeader = ({ doctor, hasBlueBackground }: Props) => (
  <View style={styles.header}>
    <DoctorAvatar size="larger" avatar_url={doctor.profile_url} />
    <View style={styles.names}>
      <Text role="heading" xClass={hasBlueBackground ? ['Title3', 'white'] : 'Title3'}>
        {doctor.displayname}
      </Text>
      <Text xClass={['Body3', hasBlueBackground ? 'white' : 'gray400']} numberOfLines={1}>
        {doctor.mainspecialty}
      </Text>
    </View>
  </View>
);

/**
 * `names` takes the width that the picture leaves over. This bounds the specialty, so a long one
 * is cut off after one line.
 */
const styles = StyleSheet.create({
  header: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 2 },
});
