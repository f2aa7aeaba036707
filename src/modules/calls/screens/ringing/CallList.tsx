import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { CallRecord } from '@/core/navigation/callRecord';

import { CallSign } from '../CallSign';
import { type Caller, useCallers } from './useCallers';

export function CallList({ calls, onRejectAll }: { calls: CallRecord[]; onRejectAll(): void }) {
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
        You have multiple calls.
      </Text>
      {calls.map(({ token }) => (
        <CallCard key={token} token={token} />
      ))}
      <Button xClass="btn004Crimson" title="Reject All" onPress={onRejectAll} />
    </ScrollView>
  );
}

function CallCard({ token }: { token?: string }) {
  const { doctorAvatar, patientAvatar } = useCallers(token);
  return (
    <View style={styles.card}>
      <Person {...doctorAvatar} sign={<CallSign size={36} color={Theme.Colors.brand.primary} />}>
        <DoctorAvatar avatar_url={doctorAvatar.avatar} style={styles.picture} />
      </Person>
      <Person {...patientAvatar} sign={<CallSign size={36} endsCall />}>
        <ColorAvatar avatarUser={patientAvatar} />
      </Person>
    </View>
  );
}

function Person({ name, subtitle, sign, children }: Caller & { sign: ReactNode; children: ReactNode }) {
  return (
    <View style={styles.row}>
      {children}
      <View style={styles.words}>
        <Text xClass="Title2">{name}</Text>
        <Text xClass={['Body3', 'gray600']}>{subtitle}</Text>
      </View>
      {sign}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', gap: 20, padding: 20 },
  card: { gap: 16, padding: 16, borderRadius: 15, backgroundColor: 'white' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 40, height: 40 },
  words: { flex: 1 },
});
