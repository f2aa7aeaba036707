import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { ReminderStatus } from '@/modules/appointmentConfirmations/schemas';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { isSameAppointment } from '@/modules/appointments/eventsListSlice';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { getScreenParamsPayload } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { getReplacementParams } from '../navigation';
import { ScreenNames } from '../routeNames';
import { type StatusDrawing, StatusIcon } from '../status/StatusIcon';
import type { Consultation } from '../types';

type Props = { reminder: ReminderStatus; visit: Consultation };

export function ReminderOutcome({ reminder, visit }: Props) {
  const navigation = useNavigation();
  switch (reminder.confirmationstatus) {
    case 'confirmed':
      return <Line drawing="positive" color="green" words="Thank you for confirming your visit!" />;
    case 'rejected':
      return <Line drawing="ended" color="crimson" words="You have cancelled your appointment." />;
    case 'rescheduled':
      return <Rescheduled reminder={reminder} visit={visit} />;
    case 'expired':
      return (
        <>
          <Line color="gray400" words="This confirmation reminder has expired." />
          <Button
            xClass="btn004Unselected"
            title="Book new appointment"
            onPress={() => navigation.dispatch(getScreenParamsPayload({ usertag: reminder.doctorinfo?.usertag }))}
          />
        </>
      );
    default:
      return null;
  }
}

function Rescheduled({ reminder, visit }: Props) {
  const navigation = useNavigation();
  const request = getReplacementParams(reminder);
  const { token = '' } = request.data;
  const isUnpaid = useAppSelector(({ EventsList }) =>
    EventsList.pending[token]?.some((one) => isSameAppointment(one, request.data) && one.status === 'payment'),
  );
  const isRefused = useAppSelector(({ EventsList }) =>
    EventsList.denied[token]?.some((one) => isSameAppointment(one, request.data)),
  );
  return (
    <>
      <AppointmentsFetcher />
      {isRefused && isUpcoming(visit) ? (
        <Line drawing="action" color="carrotOrange" words={Language.get('visit_notMoved')} />
      ) : (
        <Line drawing="ended" color="carrotOrange" words="You have requested to reschedule." />
      )}
      {isUnpaid && <Text xClass={['Body3', 'textCenter']}>Please pay the fee to confirm your booking.</Text>}
      <Button
        xClass={['border', 'btn004Unselected']}
        title="View consultation request"
        onPress={() => navigation.navigate(ScreenNames.ConsultationDetails, request, { pop: true })}
      />
    </>
  );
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
