import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { Appointment } from '@/modules/appointments/types';
import { messageDateFormatter } from '@/modules/messaging/inbox/messageDateFormatter';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

/** A booking request that is waiting for the clinic's response. @unused */
export function InboxNewRequestCard({ data: bookingRequest }: { data: Appointment }) {
  const patientName = usePatientName(bookingRequest);
  return (
    <ShadowPanel style={styles.card}>
      <DoctorAvatar size="larger" avatar_url={bookingRequest.profile_url} />
      <View style={styles.texts}>
        <Text xClass="Title4" numberOfLines={1}>{`${patientName} • ${bookingRequest.doctorname ?? ''}`}</Text>
        <Text xClass="Body3" numberOfLines={1}>
          Waiting for doctor confirmation.
        </Text>
      </View>
      <Text xClass={['_minimumTextRegular', 'labelColor']} style={styles.time}>
        {messageDateFormatter(bookingRequest.requestdate)}
      </Text>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10, borderRadius: 16 },
  texts: { flex: 1 },
  time: { alignSelf: 'flex-start' },
});
