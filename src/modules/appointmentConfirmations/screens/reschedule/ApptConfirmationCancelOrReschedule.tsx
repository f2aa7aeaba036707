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
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { openChat } from '@/modules/consultations/navigation';
import type { ScreenNames } from '@/modules/consultations/routeNames';
import { FlashCalendar } from '@/modules/selectors/calendar/FlashCalendar';

import type { ReminderStatus } from '../../schemas';
import { getApptConfirmationStatus } from '../../service';
import { PreferredTime } from './PreferredTime';
import { type Params, useAnswers } from './useAnswers';
import { useRemindedClinic } from './useRemindedClinic';

/** For who can't come on the reminded day. */
export function ApptConfirmationCancelOrReschedule({
  route: { params },
}: ScreenProps<typeof ScreenNames.ApptConfirmationCancelOrReschedule>) {
  // It is fetched and not handed over, since it holds a credential.
  const reading = useRead(() => getApptConfirmationStatus(params.reminderID), [params.reminderID]);

  return (
    <PlainScreen ready title="Appointment Confirmation">
      {reading.value ? (
        <Choice params={params} reminder={reading.value} />
      ) : (
        <Waiting retry={reading.hasFailed ? reading.refresh : undefined} />
      )}
    </PlainScreen>
  );
}

function Choice({ params, reminder }: { params: Params; reminder: ReminderStatus }) {
  const [hasFailed, setFailed] = useState(false);
  const [day, setDay] = useState<string>();
  const [chosenTime, setChosenTime] = useState<number>();
  const { isDoctorGone, hasDoctor, isBookable, usualTime, rules, retry } = useRemindedClinic(params, reminder);
  const timePlace = chosenTime ?? usualTime;
  const { sending, cancel, reschedule } = useAnswers(params, reminder);
  const cancelling = sending === 'rejected';

  if (hasFailed || isDoctorGone)
    return <RenderFailedReschedule token={reminder.token} {...{ cancelling }} onCancel={() => cancel(true)} />;
  if (!hasDoctor) return <Waiting retry={retry} />;
  return (
    <View style={styles.page}>
      <ShadowPanel style={styles.card}>
        <Text role="heading" xClass="Title1">
          Reschedule Appointment
        </Text>
        <Text xClass="Body2">Preferred Date</Text>
        {rules ? <FlashCalendar {...rules} selectedDate={day} onPress={setDay} /> : <Waiting retry={retry} />}
        <PreferredTime place={timePlace} onChange={setChosenTime} />
        <Button
          xClass={day ? 'btn004Blue' : 'btn004BlueDisabled'}
          title="Reschedule"
          disabled={!day}
          isLoading={sending === 'rescheduled'}
          onPress={() => (day && isBookable ? reschedule(day, timePlace) : setFailed(true))}
        />
      </ShadowPanel>
      <Button xClass="btn004Unselected" title="Cancel for now" isLoading={cancelling} onPress={() => cancel(false)} />
    </View>
  );
}

const Waiting = ({ retry }: { retry?: () => void }) => (
  <View style={styles.centred}>
    {retry ? <ProblemNote message="An error has occurred." onRetry={retry} /> : <ActivityIndicator />}
  </View>
);

type FailedProps = { token?: string; cancelling: boolean; onCancel: () => void };

const RenderFailedReschedule = ({ token, cancelling, onCancel }: FailedProps) => (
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
        style={styles.half}
        title="Cancel appointment"
        isLoading={cancelling}
        loadingColor={Theme.Colors.brand.dodgerblue}
        onPress={onCancel}
      />
      <Button
        xClass="btn004Blue"
        style={styles.half}
        title="Send a Message"
        onPress={() => openChat(token ? { selectedToken: token } : undefined)}
      />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 16, padding: 16 },
  card: { gap: 10, padding: 14 },
  centred: { flexGrow: 1, minHeight: 300, alignItems: 'center', justifyContent: 'center', gap: 16 },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 10 },
  half: { flex: 1, paddingHorizontal: 4 },
});
