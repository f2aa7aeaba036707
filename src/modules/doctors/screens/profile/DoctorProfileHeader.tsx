import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { getCurrentTime, getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { bookingUserMaker } from '@/modules/directory/doctorTexts';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { Language } from '@/texts/Language';

import { DoctorPicture } from '../../components/DoctorPicture';

type Props = { doctor: DirectoryDoctor; isOnline: boolean; seeAnnouncement?: () => void };

const { mountainGreen, gray200 } = Theme.Colors.brand;

/** After this number of hours, the profile no longer shows when the doctor was last online. */
const lastSeenMaxHours = 48;

export function DoctorProfileHeader({ doctor, isOnline, seeAnnouncement }: Props) {
  const { name, avatar } = bookingUserMaker(doctor, !doctor.hideSalutation);
  const lastSeen = doctor.lastSeen ?? '';
  // Without `lastSeen`, the difference is NaN, and `wasSeenRecently` is false.
  const hoursSinceLastSeen = getCurrentTime().diff(toInstant(lastSeen), 'hour');
  const wasSeenRecently = hoursSinceLastSeen < lastSeenMaxHours;
  const wasSeenToday = !toPhilMoment(lastSeen).isBefore(getPhilippineToday());
  const lastSeenText = Language.get('txt917', { strings: [wasSeenToday ? 'today' : 'yesterday'] });

  return (
    <View style={styles.header}>
      <DoctorPicture avatar={avatar} gender={doctor.gender} size={wasSeenRecently ? 90 : 76} />
      <View style={styles.details}>
        <Text role="heading" xClass="Title1">
          {name}
        </Text>
        {doctor.title ? <Text xClass="Body1">{doctor.title}</Text> : null}
        {(isOnline || wasSeenRecently) && (
          <View style={styles.status}>
            <View style={[styles.statusDot, { backgroundColor: isOnline ? mountainGreen : gray200 }]} />
            {isOnline ? <Text xClass="Body3">Online</Text> : lastSeenText}
          </View>
        )}
        {seeAnnouncement && (
          <Button
            xClass="btn003SolidPurpleSelected"
            title="Clinic Announcement"
            style={styles.announcementButton}
            onPress={seeAnnouncement}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 15 },
  details: { flex: 1, alignItems: 'flex-start', gap: 5 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  announcementButton: { alignSelf: 'flex-start', marginTop: 3 },
  statusDot: { width: 8, height: 8, borderRadius: 4 },
});
