/*
 * Draws a session as a pressable card with its name, start, duration and message counts. A session
 * without an `end_date` counts as ongoing, which adds the active style and a dot, and a press then
 * opens the call. Otherwise a press first puts the session's fields into the store and then opens
 * the read-only chat, in that order. The texts for counts and duration are worked out from the
 * session's numbers, and parts that are zero are left out.
 */
import { useNavigation } from '@react-navigation/native';
import FileIcon from '@tabler/icons/outline/file-text.svg';
import MessageIcon from '@tabler/icons/outline/message.svg';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { PanelActive } from '@/components/shadow/shadowStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { millisToHMS } from '@/core/dates/durations';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { formatAppointmentTime } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { SessionRecord } from '@/modules/calls/schemas';
import { Call } from '@/modules/calls/slice';

type Props = SessionRecord & { selectedToken?: string; cardStyle?: StyleProp<ViewStyle> };

const { brand } = Theme.Colors;

/** Shows an online consultation. A press opens the call or, after the consultation has ended, the chat. */
export function SessionCard({ selectedToken: token, cardStyle, ...session }: Props) {
  const navigation = useNavigation();
  const { channelid, channelname, start_date, end_date, session_duration, messagestats } = session;
  const isSessionOngoing = !end_date;
  // Empty if hours, minutes and seconds are all zero, and then the card has no duration row.
  const durationText = formatDuration(session_duration);

  const openSession = () => {
    // `as const` keeps `directionSource` as a literal type instead of widening it to `string`.
    // Both destinations get the same parameters.
    const sessionParams = { channelid, token, directionSource: 'SessionBubble' } as const;
    if (isSessionOngoing) {
      navigation.navigate('Flow__Calls/Conference', sessionParams);
      return;
    }
    // The chat screen reads these fields from the store.
    store.dispatch(
      Call.updateSessionData({ token, channelid, start_date, end_date, session_duration, channelname, messagestats }),
    );
    navigation.navigate('Flow__Chat/SessionReadOnlyChat', sessionParams);
  };

  // `cardStyle` comes last, so the caller's style wins over the card's own and over the active
  // style.
  return (
    <ShadowPanel onPress={openSession} style={[styles.card, isSessionOngoing && PanelActive, cardStyle]}>
      <View style={styles.details}>
        <Text xClass="Body2">{channelname}</Text>
        <Text xClass={['Body3', 'labelColor']}>Started: {formatAppointmentTime(start_date, dateWithTimeFormat)}</Text>
        {durationText ? <Text xClass={['Body3', 'labelColor']}>Duration: {durationText}</Text> : null}
        <MessageCounts messagestats={messagestats} iconColor={isSessionOngoing ? brand.active : brand.primary} />
      </View>
      {isSessionOngoing && <View style={styles.ongoingDot} />}
    </ShadowPanel>
  );
}

function MessageCounts({ messagestats, iconColor }: Pick<SessionRecord, 'messagestats'> & { iconColor: string }) {
  // `messagestats` may be absent, and its fields may be too, so both counts fall back to 0.
  const { total: messageCount = 0, files: fileCount = 0 } = messagestats ?? {};
  // The total includes the files: a total of 5 with 2 files gives 3 replies.
  const textMessageCount = messageCount - fileCount;
  // Checks both counts rather than the difference. With a total of 0 and 2 files, the difference
  // is -2, which hides the replies, but the files are still shown. If this is false, at least one
  // of the two counts is visible.
  const isChatEmpty = messageCount <= 0 && fileCount <= 0;
  const iconProps = { 'aria-hidden': true, width: 18, height: 18, color: iconColor };
  return (
    <View style={styles.counts}>
      {textMessageCount > 0 && (
        <>
          <MessageIcon {...iconProps} />
          <Text xClass="_bodyMedium" style={styles.count}>{`${textMessageCount} replies`}</Text>
        </>
      )}
      {fileCount > 0 && (
        <>
          <FileIcon {...iconProps} />
          <Text xClass="_bodyMedium" style={styles.count}>{`${fileCount} files`}</Text>
        </>
      )}
      {isChatEmpty && (
        <Text xClass="Body3" style={styles.emptyChat}>
          No files attached
        </Text>
      )}
    </View>
  );
}

/** Converts 65000 to "1 minute/s, 5 second/s". */
function formatDuration(milliseconds = 0): string {
  const { hours, minutes, seconds } = millisToHMS(milliseconds);
  // Drops a part that is zero together with its unit and comma, so 3605000 becomes "1 hour/s, 5
  // second/s" without any minutes.
  const formatPart = (count: number, unit: string) => (count > 0 ? `${count} ${unit}` : '');
  return formatPart(hours, 'hour/s, ') + formatPart(minutes, 'minute/s, ') + formatPart(seconds, 'second/s');
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 16 },
  details: { flex: 1, gap: 4 },
  counts: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  count: { marginRight: 12, color: brand.primary },
  emptyChat: { color: brand.light },
  ongoingDot: { width: 12, height: 12, borderRadius: 6, backgroundColor: brand.active },
});
