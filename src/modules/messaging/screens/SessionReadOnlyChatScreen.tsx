import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { millisToHMS } from '@/core/dates/durations';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { isAllowedByTime } from '@/core/dates/staleness';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { channelIDCreator } from '../channels';
import { SessionChatComponent } from '../components/SessionChatComponent';
import { MessagesNotLoaded } from '../kit/ChatFrame';
import { asPatient } from '../kit/personas';
import { getMessages, getMessages__isAllowedError } from '../service';
import { useChatItems } from '../useChannel';

/** What was written during an online consultation that is over. */
export function SessionReadOnlyChatScreen({ route }: ScreenProps<'Flow__Chat/SessionReadOnlyChat'>) {
  const { token = '', channelid = '' } = route.params ?? {};
  const channel = channelIDCreator.session(token, channelid);
  const chatItems = useChatItems(channel);
  const { outcome, ...fetching } = useTranscript(token, channelid);
  const { doctor, patient } = useRecordPeople(token);
  const profiles = useMemo(
    () => ({ doctor: userMaker(doctor), patient: { ...asPatient(userMaker(patient)), hideName: true } }),
    [doctor, patient],
  );

  return (
    <PlainScreen disableScroll>
      <TopBarBuffer />
      <Header channel={channel} />
      {!outcome && !chatItems.length ? (
        <ActivityLoaderScreen />
      ) : (
        <SessionChatComponent
          {...{ ...fetching, token, chatItems, profiles }}
          renderEmpty={outcome === 'failed' ? MessagesNotLoaded : undefined}
        />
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
      <Text xClass="small">Started: {toPhil(session.start_date, dateWithTimeFormat)}</Text>
      {duration ? <Text xClass="small">Duration: {duration}</Text> : null}
    </View>
  );
}

function useTranscript(token: string, channelid: string) {
  const tokenObject = useValidRecord(token);
  const [refreshing, setRefreshing] = useState(false);
  const [outcome, setOutcome] = useState<'came' | 'failed'>();
  const lastSuccess = useRef(0);

  const manualRefresh = () => {
    if (refreshing) return;
    setRefreshing(true);
    const lastFetch = store.getState().Chat.lastFetch[channelIDCreator.session(token, channelid)];
    getMessages({
      type: 'session',
      token: tokenObject,
      channel: channelid,
      isAllowed: isAllowedByTime(1, 5)(lastSuccess.current, lastFetch),
      config: {
        success() {
          lastSuccess.current = Date.now();
          setOutcome('came');
        },
        catch: (failure) => getMessages__isAllowedError(failure) || setOutcome('failed'),
        finally: () => setRefreshing(false),
      },
    });
  };
  const fetchFirst = useEffectEvent(manualRefresh);
  useEffect(() => fetchFirst(), []);

  return { outcome, refreshing, manualRefresh };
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
