/*
 * Renders the doctor's compact profile card in a row of fixed height, with a megaphone button
 * beside it if the doctor has an announcement.
 */
import Megaphone from '@tabler/icons/outline/speakerphone.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { ProfileCard } from '@/modules/queueTokens/components/ProfileCard';
import type { DoctorDetails } from '@/modules/queueTokens/types';

type Props = { doctor?: Partial<DoctorDetails>; onPressAnnouncement: () => void };

export function ProfileHeader({ doctor, onPressAnnouncement }: Props) {
  // The doctor can be undefined or incomplete. Without a `name` nothing is rendered, even if there
  // is a `displayname`.
  if (!doctor?.name) return null;
  // Works on a copy, so the doctor object from the props keeps its own `name`. An empty
  // `displayname` falls back to `name` too.
  const profile = { ...doctor, name: doctor.displayname || doctor.name };
  return (
    <View style={styles.row}>
      <View role="heading" aria-level={1} style={styles.card}>
        <ProfileCard MainProfile={profile} xClass="Chatty" compact disabled showShadowPanel={false} />
      </View>
      {!!doctor.hasAnnouncement && (
        <Touchable aria-label="Announcement" onPress={onPressAnnouncement} style={styles.announcementButton}>
          <Megaphone aria-hidden width={24} height={24} color={Theme.Colors.brand.dodgerblue} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', height: 40 },
  card: { flex: 1 },
  announcementButton: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36 },
});
