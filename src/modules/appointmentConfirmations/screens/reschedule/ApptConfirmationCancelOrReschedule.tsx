import SadFace from 'fluentui-emoji/icons/flat/pensive-face.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { openChat } from '@/modules/consultations/navigation';
import type { ScreenNames } from '@/modules/consultations/routeNames';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import type { Reminder } from '../../schemas';
import { getApptConfirmationStatus } from '../../service';
import { PreferredTime } from './PreferredTime';
import { useRemindedClinic } from './useRemindedClinic';
import { type Params, useReminderResponse } from './useReminderResponse';

export function ApptConfirmationCancelOrReschedule({
  route: { params },
}: ScreenProps<typeof ScreenNames.ApptConfirmationCancelOrReschedule>) {
  // Don't pass the reminder in the route params, because it contains a credential.
  const query = useQuery(() => getApptConfirmationStatus(params.reminderID), [params.reminderID]);

  return (
    <PlainScreen ready title="Appointment Confirmation">
      {query.value ? (
        <ReminderForm params={params} reminder={query.value} />
      ) : (
        <SpinnerOrError retry={query.hasFailed ? query.refresh : undefined} />
      )}
    </PlainScreen>
  );
}

function ReminderForm({ params, reminder }: { params: Params; reminder: Reminder }) {
  const [hasFailedReschedule, setHasFailedReschedule] = useState(false);
  const [selectedDate, setSelectedDate] = useState<string>();
  const [selectedTimeIndex, setSelectedTimeIndex] = useState<number>();
  const clinic = useRemindedClinic(params, reminder);
  const timeIndex = selectedTimeIndex ?? clinic.defaultTimeIndex;
  const { pendingStatus, cancelAppointment, rescheduleAppointment } = useReminderResponse(params, reminder);
  const isCancelling = pendingStatus === 'rejected';

  if (hasFailedReschedule || clinic.isDoctorMissing) {
    return (
      <FailedReschedule
        recordToken={reminder.token}
        isCancelling={isCancelling}
        onCancel={() => cancelAppointment({ hasFailedReschedule: true })}
      />
    );
  }
  if (!clinic.isDoctorLoaded) return <SpinnerOrError retry={clinic.retry} />;

  const handleReschedule = () => {
    if (selectedDate && clinic.isBookable) void rescheduleAppointment({ date: selectedDate, timeIndex });
    else setHasFailedReschedule(true);
  };
  return (
    <View style={styles.page}>
      <ShadowPanel style={styles.card}>
        <Text role="heading" xClass="Title1">
          Reschedule Appointment
        </Text>
        <Text xClass="Body2">Preferred Date</Text>
        {clinic.calendarRules ? (
          <FlashCalendar {...clinic.calendarRules} selectedDate={selectedDate} onPress={setSelectedDate} />
        ) : (
          <SpinnerOrError retry={clinic.retry} />
        )}
        <PreferredTime selectedIndex={timeIndex} onChange={setSelectedTimeIndex} />
        <Button
          xClass={selectedDate ? 'btn004Blue' : 'btn004BlueDisabled'}
          title="Reschedule"
          disabled={!selectedDate}
          isLoading={pendingStatus === 'rescheduled'}
          onPress={handleReschedule}
        />
      </ShadowPanel>
      {/* This button cancels the appointment itself, not only the rescheduling. */}
      <Button
        xClass="btn004Unselected"
        title="Cancel for now"
        isLoading={isCancelling}
        onPress={() => cancelAppointment({ hasFailedReschedule: false })}
      />
    </View>
  );
}

const SpinnerOrError = ({ retry }: { retry?: () => void }) => (
  <View style={styles.centred}>
    {retry ? <ProblemNote message="An error has occurred." onRetry={retry} /> : <ActivityIndicator />}
  </View>
);

type FailedRescheduleProps = { recordToken?: string; isCancelling: boolean; onCancel: () => void };

/** This message is shown if the clinic can't be booked in the app. */
const FailedReschedule = ({ recordToken, isCancelling, onCancel }: FailedRescheduleProps) => (
  <View style={[styles.centred, styles.page]}>
    <SadFace aria-hidden width={64} height={64} />
    <Text role="heading" xClass={['Title1', 'textCenter']}>
      Reschedule Failed
    </Text>
    <Text xClass={['Paragraph1', 'textCenter']}>
      In order to reschedule, please contact your doctor to enable Tessaline booking in their clinic settings.
    </Text>
    <View style={styles.buttons}>
      <Button
        xClass="btn004Unselected"
        style={styles.halfWidth}
        title="Cancel appointment"
        isLoading={isCancelling}
        loadingColor={Theme.Colors.brand.dodgerblue}
        onPress={onCancel}
      />
      <Button
        xClass="btn004Blue"
        style={styles.halfWidth}
        title="Send a Message"
        onPress={() => openChat(recordToken ? { selectedToken: recordToken } : undefined)}
      />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 16, padding: 16 },
  card: { gap: 10, padding: 14 },
  centred: { flexGrow: 1, minHeight: 300, alignItems: 'center', justifyContent: 'center', gap: 16 },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 10 },
  halfWidth: { flex: 1, paddingHorizontal: 4 },
});
