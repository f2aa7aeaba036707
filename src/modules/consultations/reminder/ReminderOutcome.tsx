import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { Reminder } from '@/modules/appointmentConfirmations/schemas';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';
import { isSameAppointment } from '@/modules/appointments/eventsListSlice';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { getScreenParamsPayload } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { getNewRequest, getNewRequestParams } from '../navigation';
import { ScreenNames } from '../routeNames';
import { StatusIcon, type StatusIconName } from '../status/StatusIcon';
import type { Consultation } from '../types';

type Props = { reminder: Reminder; appointment: Consultation };

export function ReminderOutcome({ reminder, appointment }: Props) {
  switch (reminder.confirmationstatus) {
    case 'confirmed':
      return <OutcomeLine iconName="positive" color="green" text="Thank you for confirming your visit!" />;
    case 'rejected':
      return <OutcomeLine iconName="ended" color="crimson" text="You have cancelled your appointment." />;
    case 'rescheduled':
      return <RescheduledOutcome reminder={reminder} appointment={appointment} />;
    case 'expired':
      return <ExpiredOutcome reminder={reminder} />;
    default:
      return null;
  }
}

function ExpiredOutcome({ reminder }: Pick<Props, 'reminder'>) {
  const navigation = useNavigation();
  const bookAgain = () => {
    const bookingFormAction = getScreenParamsPayload({ usertag: reminder.doctorinfo?.usertag });
    navigation.dispatch(bookingFormAction);
  };
  return (
    <>
      <OutcomeLine color="gray400" text="This confirmation reminder has expired." />
      <Button xClass="btn004Unselected" title="Book new appointment" onPress={bookAgain} />
    </>
  );
}

/** Reads the status from the stored lists. Render `AppointmentsFetcher` to keep these lists up to date. */
function useRequestStatus(bookingRequest: Consultation) {
  const recordToken = bookingRequest.token ?? '';
  const isThisRequest = (request: Consultation) => isSameAppointment(request, bookingRequest);
  const isUnpaid = useAppSelector(({ EventsList }) =>
    EventsList.pending[recordToken]?.some((request) => isThisRequest(request) && request.status === 'payment'),
  );
  const isDeclined = useAppSelector(({ EventsList }) => EventsList.denied[recordToken]?.some(isThisRequest));
  return { isUnpaid, isDeclined };
}

function RescheduledOutcome({ reminder, appointment }: Props) {
  const navigation = useNavigation();
  // The reminder now contains the ID of the booking request for the new date.
  const newRequestStatus = useRequestStatus(getNewRequest(reminder));
  const isOldAppointmentStillValid = newRequestStatus.isDeclined && isUpcoming(appointment);
  const openNewRequest = () =>
    navigation.navigate(ScreenNames.ConsultationDetails, getNewRequestParams(reminder), { pop: true });
  return (
    <>
      <AppointmentsFetcher />
      {isOldAppointmentStillValid ? (
        <OutcomeLine iconName="action" color="carrotOrange" text={Language.get('visit_notMoved')} />
      ) : (
        <OutcomeLine iconName="ended" color="carrotOrange" text="You have requested to reschedule." />
      )}
      {newRequestStatus.isUnpaid && (
        <Text xClass={['Body3', 'textCenter']}>Please pay the fee to confirm your booking.</Text>
      )}
      <Button xClass={['border', 'btn004Unselected']} title="View consultation request" onPress={openNewRequest} />
    </>
  );
}

type OutcomeLineProps = {
  iconName?: StatusIconName;
  color: 'green' | 'crimson' | 'carrotOrange' | 'gray400';
  text: string;
};

const OutcomeLine = ({ iconName, color, text }: OutcomeLineProps) => (
  <View style={styles.line}>
    <StatusIcon name={iconName} color={Theme.Colors.brand[color]} size={24} />
    <Text xClass={['Body2', 'flexShrink', color]}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
