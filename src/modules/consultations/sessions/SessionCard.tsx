import { useNavigation } from '@react-navigation/native';
import File from '@tabler/icons/outline/file-text.svg';
import Message from '@tabler/icons/outline/message.svg';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { PanelActive } from '@/components/shadow/shadowStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { millisToHMS } from '@/core/dates/durations';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { formatVisitTime } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { SessionRecord } from '@/modules/calls/schemas';
import { Call } from '@/modules/calls/slice';

type Props = SessionRecord & { selectedToken?: string; cardStyle?: StyleProp<ViewStyle> };

const { brand } = Theme.Colors;

/** One online consultation: an ended one opens its chat to read, a running one its call. */
export function SessionCard({ selectedToken: token, cardStyle, ...session }: Props) {
  const navigation = useNavigation();
  const { channelid, channelname, start_date, end_date, session_duration, messagestats } = session;
  const { total = 0, files = 0 } = messagestats ?? {};
  const duration = durationText(session_duration);
  const icon = { 'aria-hidden': true, width: 18, height: 18, color: end_date ? brand.primary : brand.active };

  const goToConference = () => {
    const params = { channelid, token, directionSource: 'SessionBubble' } as const;
    if (!end_date) return navigation.navigate('Flow__Calls/Conference', params);
    store.dispatch(
      Call.updateSessionData({ token, channelid, start_date, end_date, session_duration, channelname, messagestats }),
    );
    navigation.navigate('Flow__Chat/SessionReadOnlyChat', params);
  };

  return (
    <ShadowPanel onPress={goToConference} style={[styles.card, !end_date && PanelActive, cardStyle]}>
      <View style={styles.lines}>
        <Text xClass="Body2">{channelname}</Text>
        <Text xClass={['Body3', 'labelColor']}>Started: {formatVisitTime(start_date, dateWithTimeFormat)}</Text>
        {duration ? <Text xClass={['Body3', 'labelColor']}>Duration: {duration}</Text> : null}
        <View style={styles.counts}>
          {total > files && <Message {...icon} />}
          {total > files && <Text xClass="_bodyMedium" style={styles.count}>{`${total - files} replies`}</Text>}
          {files > 0 && <File {...icon} />}
          {files > 0 && <Text xClass="_bodyMedium" style={styles.count}>{`${files} files`}</Text>}
          {total <= 0 && files <= 0 && (
            <Text xClass="Body3" style={styles.none}>
              No files attached
            </Text>
          )}
        </View>
      </View>
      {!end_date && <View style={styles.dot} />}
    </ShadowPanel>
  );
}

function durationText(milliseconds = 0): string {
  const { hours, minutes, seconds } = millisToHMS(milliseconds);
  const part = (count: number, unit: string) => (count > 0 ? `${count} ${unit}` : '');
  return part(hours, 'hour/s, ') + part(minutes, 'minute/s, ') + part(seconds, 'second/s');
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 16 },
  lines: { flex: 1, gap: 4 },
  counts: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  count: { marginRight: 12, color: brand.primary },
  none: { color: brand.light },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: brand.active },
});
