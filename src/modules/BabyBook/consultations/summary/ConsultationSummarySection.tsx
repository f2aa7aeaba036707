/*
 * Renders the top card of a consultation summary: who the doctor and the patient are, and when and
 * where they met. The people come from a lookup by token, while the date, time and clinic come
 * from the consultation passed in. Pressing the colored header fetches the doctor's profile and
 * then opens it in the directory.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { DirectoryScreenNames } from '@/core/screenNames';
import { getAge } from '@/modules/healthRecords/babies/age';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { formatDoctorName } from '../../formatDoctorName';
import { useFetchDoctorProfile } from '../../useFetchDoctorProfile';
import { DateAndClinic } from '../DateAndClinic';
import { diagnosisColors, outlinedCard } from '../styles';
import { getDateStr } from '../texts';

type Props = { token: string; visitDetails: PastConsultation };

export function ConsultationSummarySection({ token, visitDetails: consultation }: Props) {
  const navigation = useNavigation();
  const { doctor, patient } = useDoctorAndPatient(token);
  // The patient's age below is taken at the date of the visit, not today, so it stays the same
  // whenever the summary is opened. Without a date it reads "N/A".
  const { date, starttime, clinicname } = consultation;

  const fetchDoctorProfile = useFetchDoctorProfile();
  const [openDoctorProfile] = useAsyncAction(async () => {
    const doctorProfile = await fetchDoctorProfile(doctor?.usertag);
    // An empty result leaves the user on this screen instead of opening a profile without data.
    if (!doctorProfile) return;
    // `pop` returns to a profile screen that is already in the stack instead of adding a second
    // one, and `merge` keeps the params it already has.
    navigation.navigate(DirectoryScreenNames.DoctorProfile, { data: doctorProfile }, { pop: true, merge: true });
  });

  return (
    <View style={styles.card}>
      <Touchable onPress={() => openDoctorProfile()} style={styles.header}>
        <DoctorAvatar size="larger" avatar_url={doctor?.profile_url} gender={doctor?.gender} />
        <View style={styles.names}>
          <Text xClass="Title3">{formatDoctorName(doctor)}</Text>
          {!!patient && (
            <Text xClass={['Body3', 'gray600']}>
              {patient.displayname} • {date ? getAge(patient.birthdate, date) : 'N/A'}
            </Text>
          )}
        </View>
      </Touchable>
      <View style={styles.details}>
        <DateAndClinic isStacked date={getDateStr(date, starttime)} clinicname={clinicname} />
      </View>
    </View>
  );
}

/**
 * The hidden overflow clips the header's background to the card's rounded corners.
 */
const styles = StyleSheet.create({
  card: { ...outlinedCard, overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    backgroundColor: diagnosisColors.backgroundColor,
  },
  names: { flex: 1, gap: 2 },
  details: { padding: 14 },
});
