/*
 * Lists simultaneous calls as cards, each with a row for the doctor and one for the patient, above
 * a single button that rejects them all. A card gets only the token of its call and looks up both
 * people itself. The parent owns the calls, so cards come and go with the `calls` prop.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import type { CallRecord } from '@/core/navigation/callRecord';

import { CallIcon } from '../CallIcon';
import { type CallAvatar, useCallAvatars } from './useCallAvatars';

/** Shown when several doctors call at once. */
export function CallList({ calls, onRejectAll }: { calls: CallRecord[]; onRejectAll(): void }) {
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
        You have multiple calls.
      </Text>
      {calls.map(({ token: recordToken }) => (
        <CallCard key={recordToken} recordToken={recordToken} />
      ))}
      <Button xClass="btn004Crimson" title="Reject All" onPress={onRejectAll} />
    </ScrollView>
  );
}

/** The phone icons aren't buttons, because the calls in the list can't be answered or declined one by one. */
function CallCard({ recordToken }: { recordToken?: string }) {
  // The number of calls can change between renders, so this hook can't run inside the `map` of
  // `CallList`. With a component for each call, the order of hooks stays fixed.
  const { doctorAvatar, patientAvatar } = useCallAvatars(recordToken);
  return (
    <View style={styles.card}>
      <PersonRow
        {...doctorAvatar}
        picture={<DoctorAvatar avatar_url={doctorAvatar.avatar} style={styles.picture} />}
        icon={<CallIcon size={36} color={Theme.Colors.brand.primary} />}
      />
      <PersonRow
        {...patientAvatar}
        picture={<ColorAvatar avatarUser={patientAvatar} />}
        icon={<CallIcon size={36} isHangUp />}
      />
    </View>
  );
}

/**
 * The caller passes a finished `picture`, because doctors and patients are drawn by different
 * avatar components. The `avatar` that comes along with the spread isn't read by the row.
 */
type PersonRowProps = CallAvatar & { picture: ReactNode; icon: ReactNode };

function PersonRow({ name, subtitle, picture, icon }: PersonRowProps) {
  return (
    <View style={styles.row}>
      {picture}
      <View style={styles.texts}>
        <Text xClass="Title2">{name}</Text>
        <Text xClass={['Body3', 'gray600']}>{subtitle}</Text>
      </View>
      {icon}
    </View>
  );
}

/**
 * `flexGrow` instead of `flex` on the page lets a short list fill the screen and sit in the
 * middle, while a long one grows past the screen and scrolls.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', gap: 20, padding: 20 },
  card: { gap: 16, padding: 16, borderRadius: 15, backgroundColor: 'white' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 40, height: 40 },
  texts: { flex: 1 },
});
