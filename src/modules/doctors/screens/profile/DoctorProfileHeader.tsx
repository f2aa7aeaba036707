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

export function DoctorProfileHeader({ doctor, isOnline, seeAnnouncement }: Props) {
  const { name, avatar } = bookingUserMaker(doctor, !doctor.hideSalutation);
  const hoursAway = getCurrentTime().diff(toInstant(doctor.lastSeen ?? ''), 'hour');
  const wasHereLately = hoursAway < 48;
  const isToday = !toPhilMoment(doctor.lastSeen ?? '').isBefore(getPhilippineToday());

  return (
    <View style={styles.header}>
      <DoctorPicture avatar={avatar} gender={doctor.gender} side={wasHereLately ? 90 : 76} />
      <View style={styles.words}>
        <Text role="heading" xClass="Title1">
          {name}
        </Text>
        {doctor.title ? <Text xClass="Body1">{doctor.title}</Text> : null}
        {(isOnline || wasHereLately) && (
          <View style={styles.status}>
            <View style={[styles.dot, { backgroundColor: isOnline ? mountainGreen : gray200 }]} />
            {isOnline ? (
              <Text xClass="Body3">Online</Text>
            ) : (
              Language.get('txt917', { strings: [isToday ? 'today' : 'yesterday'] })
            )}
          </View>
        )}
        {seeAnnouncement && (
          <Button
            xClass="btn003SolidPurpleSelected"
            title="Clinic Announcement"
            style={styles.announcement}
            onPress={seeAnnouncement}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 15 },
  words: { flex: 1, alignItems: 'flex-start', gap: 5 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  announcement: { alignSelf: 'flex-start', marginTop: 3 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
