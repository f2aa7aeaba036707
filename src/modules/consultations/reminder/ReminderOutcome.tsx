import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ReminderStatus } from '@/modules/appointmentConfirmations/replies';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { getScreenParamsPayload } from '@/modules/doctors/booking';

import { ScreenNames } from '../routeNames';
import { type StatusDrawing, StatusIcon } from '../status/StatusIcon';

export function ReminderOutcome({
  reminder: { confirmationstatus, apptid, token, doctorinfo },
}: {
  reminder: ReminderStatus;
}) {
  const navigation = useNavigation();
  const usertag = doctorinfo?.usertag;
  const openRequest = () =>
    navigation.navigate(
      ScreenNames.ConsultationDetails,
      { data: { requestid: apptid?.toString(), token }, usertag },
      { pop: true },
    );

  switch (confirmationstatus) {
    case 'confirmed':
      return <Line drawing="positive" color="green" words="Thank you for confirming your visit!" />;
    case 'rejected':
      return <Line drawing="ended" color="crimson" words="You have cancelled your appointment." />;
    case 'rescheduled':
      return (
        <>
          <AppointmentsFetcher />
          <Line drawing="ended" color="carrotOrange" words="You have requested to reschedule." />
          <Button xClass={['border', 'btn004Unselected']} title="View consultation request" onPress={openRequest} />
        </>
      );
    case 'expired':
      return (
        <>
          <Line color="gray400" words="This confirmation reminder has expired." />
          <Button
            xClass="btn004Unselected"
            title="Book new appointment"
            onPress={() => navigation.dispatch(getScreenParamsPayload({ usertag }))}
          />
        </>
      );
    default:
      return null;
  }
}

type LineProps = { drawing?: StatusDrawing; color: 'green' | 'crimson' | 'carrotOrange' | 'gray400'; words: string };

const Line = ({ drawing, color, words }: LineProps) => (
  <View style={styles.line}>
    <StatusIcon drawing={drawing} color={Theme.Colors.brand[color]} size={24} />
    <Text xClass={['Body2', 'flexShrink', color]}>{words}</Text>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
