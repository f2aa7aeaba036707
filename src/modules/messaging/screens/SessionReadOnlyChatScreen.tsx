import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { millisToHMS } from '@/core/dates/durations';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { formatAppointmentTime } from '@/core/dates/philippineTime';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { channelIDCreator } from '../channels';
import { SessionChatComponent } from '../components/SessionChatComponent';
import { createPatientProfile } from '../kit/personas';
import { useNewestMessages } from '../kit/useChatFetching';
import { useChatItems } from '../useChannel';

/** Shows the messages of a past online consultation. */
export function SessionReadOnlyChatScreen({ route }: ScreenProps<'Flow__Chat/SessionReadOnlyChat'>) {
  const { token = '', channelid: consultationId = '' } = route.params ?? {};
  const chatChannel = channelIDCreator.session(token, consultationId);
  const messages = useChatItems(chatChannel);
  const tokenObject = usePatientRecord(token);
  const chat = { type: 'session', token: tokenObject ?? { token }, channel: consultationId } as const;
  const { isSettled, refreshSilently, chatProps } = useNewestMessages(chat, {
    enabled: true,
    refetchOnReconnectAndFocus: false,
  });
  // Fetching the messages requires the credential in the token object. So fetch them again when the token object is
  // loaded.
  useOnBecomingTrue(Boolean(tokenObject), () => void refreshSilently());
  const { doctor, patient } = useDoctorAndPatient(token);
  const profiles = useMemo(() => {
    const patientProfile = createPatientProfile(userMaker(patient));
    return { doctor: userMaker(doctor), patient: { ...patientProfile, hideName: true } };
  }, [doctor, patient]);

  const canShowChat = isSettled || messages.length > 0;
  return (
    <PlainScreen disableScroll>
      <TopBarBuffer />
      <Header chatChannel={chatChannel} />
      {canShowChat ? (
        <SessionChatComponent token={token} chatItems={messages} profiles={profiles} chatProps={chatProps} />
      ) : (
        <ActivityLoaderScreen />
      )}
    </PlainScreen>
  );
}

function Header({ chatChannel }: { chatChannel: string }) {
  const session = useAppSelector((state) => state.Call.sessionData[chatChannel]);
  if (!session) return null;
  const duration = formatDuration(session.session_duration ?? 0);
  return (
    <View style={styles.header}>
      <Text role="heading" xClass="_titleMedium" style={styles.name}>
        {session.channelname}
      </Text>
      <Text xClass="small">Started: {formatAppointmentTime(session.start_date, dateWithTimeFormat)}</Text>
      {duration ? <Text xClass="small">Duration: {duration}</Text> : null}
    </View>
  );
}

/** Formats a duration as "1 hour/s, 20 minute/s", without the units that are 0. */
function formatDuration(milliseconds: number): string {
  const { hours, minutes, seconds } = millisToHMS(milliseconds);
  const parts = [hours && `${hours} hour/s`, minutes && `${minutes} minute/s`, seconds && `${seconds} second/s`];
  return parts.filter(Boolean).join(', ');
}

const styles = StyleSheet.create({
  header: {
    paddingHorizontal: 20,
    paddingBottom: 15,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Theme.Colors.brand.gray100,
  },
  name: { marginBottom: 15 },
});
