import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { millisToHMS } from '@/core/dates/durations';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { formatVisitTime } from '@/core/dates/philippineTime';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { channelIDCreator } from '../channels';
import { SessionChatComponent } from '../components/SessionChatComponent';
import { toPatientPersona } from '../kit/personas';
import { useNewestPage } from '../kit/useChatFetching';
import { useChatItems } from '../useChannel';

/** What was written during an online consultation that is over. */
export function SessionReadOnlyChatScreen({ route }: ScreenProps<'Flow__Chat/SessionReadOnlyChat'>) {
  const { token = '', channelid = '' } = route.params ?? {};
  const channel = channelIDCreator.session(token, channelid);
  const chatItems = useChatItems(channel);
  const record = useValidRecord(token);
  const conversation = { type: 'session', token: record ?? { token }, channel: channelid } as const;
  const { hasFetched, refreshSilently, list } = useNewestPage(conversation, { enabled: true, isLive: false });
  useOnBecomingTrue(Boolean(record), () => void refreshSilently());
  const { doctor, patient } = useDoctorAndPatient(token);
  const profiles = useMemo(
    () => ({ doctor: userMaker(doctor), patient: { ...toPatientPersona(userMaker(patient)), hideName: true } }),
    [doctor, patient],
  );

  return (
    <PlainScreen disableScroll>
      <TopBarBuffer />
      <Header channel={channel} />
      {hasFetched || chatItems.length ? (
        <SessionChatComponent {...{ token, chatItems, profiles, list }} />
      ) : (
        <ActivityLoaderScreen />
      )}
    </PlainScreen>
  );
}

function Header({ channel }: { channel: string }) {
  const session = useAppSelector((state) => state.Call.sessionData[channel]);
  if (!session) return null;
  const { hours, minutes, seconds } = millisToHMS(session.session_duration ?? 0);
  const parts = [hours && `${hours} hour/s`, minutes && `${minutes} minute/s`, seconds && `${seconds} second/s`];
  const duration = parts.filter(Boolean).join(', ');
  return (
    <View style={styles.header}>
      <Text role="heading" xClass="_titleMedium" style={styles.name}>
        {session.channelname}
      </Text>
      <Text xClass="small">Started: {formatVisitTime(session.start_date, dateWithTimeFormat)}</Text>
      {duration ? <Text xClass="small">Duration: {duration}</Text> : null}
    </View>
  );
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
