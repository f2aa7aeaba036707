import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { openMyDoctors } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';

import { DoctorDeletedNotice } from '../../components/DoctorNotice';
import { ClinicCard, HMOInfoBlock, SingleProfileItem } from './cards';
import { useLinkedDoctor, usePatientRecordRemoval } from './useLinkedDoctor';

/** The profile of a doctor who has records of the account's patients. */
export function DoctorProfileScreen({ route }: ScreenProps<'DoctorProfile'>) {
  const { doctorID, fromClaimScreen } = route.params ?? {};
  const navigation = useNavigation();
  const { doctor, fetchedDoctor, isOutdated, profiles, availableHMOs, clinics } = useLinkedDoctor(doctorID);
  const removePatientRecord = usePatientRecordRemoval();

  const goBack = () => {
    if (fromClaimScreen) openMyDoctors();
    else navigation.goBack();
  };
  useBackKey(goBack);

  const isFocused = useIsFocused();
  const shouldClose = isFocused && !doctor;
  useEffect(() => {
    if (shouldClose) navigation.goBack();
  }, [shouldClose, navigation]);
  if (!doctor) return null;

  return (
    <PlainScreen ready onPress={goBack}>
      {isOutdated && (
        <View style={[styles.banner, styles.outdatedBanner]}>
          <Text xClass={['Label2', 'textCenter']}>Warning: Data below may not be up to date</Text>
        </View>
      )}
      {isDoctorDeleted(fetchedDoctor) && (
        <View style={[styles.banner, styles.deletedBanner]}>
          <DoctorDeletedNotice />
        </View>
      )}
      <View style={styles.content}>
        <View style={styles.header}>
          <DoctorAvatar avatar_url={doctor.profile_url ?? undefined} gender={doctor.gender} style={styles.avatar} />
          <Text role="heading" xClass={['Title1', 'textCenter']}>
            {doctor.displayname}
          </Text>
          <Text xClass={['Body1', 'gray400', 'textCenter']}>{doctor.mainspecialty}</Text>
        </View>
        <Section title="Patients">
          {profiles.map(({ token, ...profile }) => (
            <SingleProfileItem key={token} {...profile} onDelete={() => removePatientRecord(token)} />
          ))}
        </Section>
        <Section title="HMOS">
          {availableHMOs.map((healthCard) => (
            <HMOInfoBlock key={healthCard.partnercode} {...healthCard} />
          ))}
        </Section>
        <Section title="Clinics">
          {clinics.map((clinic) => (
            <ClinicCard key={clinic.clinicid} clinic={clinic} />
          ))}
        </Section>
      </View>
    </PlainScreen>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" xClass="Title2">
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', justifyContent: 'center', marginBottom: 10, padding: 10 },
  outdatedBanner: { backgroundColor: Theme.Colors.brand.warning },
  deletedBanner: { backgroundColor: Theme.Colors.brand.crimson },
  content: { gap: 25, paddingHorizontal: 20, paddingBottom: 30 },
  header: { alignItems: 'center', gap: 5 },
  avatar: { width: 160, height: 160, marginBottom: 10 },
  section: { gap: 10 },
});
