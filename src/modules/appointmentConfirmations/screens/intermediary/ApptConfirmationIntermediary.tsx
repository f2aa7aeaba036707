import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { ScreenNames as AppointmentScreens } from '@/modules/consultations/routeNames';
import { doctorNameCreator } from '@/modules/queueTokens/people/doctorName';

import { ScreenNames } from '../../routeNames';
import type { UnverifiedRecord } from '../../schemas';
import { useClaimRequest, useUnverifiedRecords } from './unverifiedRecords';

type DoctorGroup = { doctor: UnverifiedRecord['doctor']; records: UnverifiedRecord[] };

function groupUnverifiedTokens(unverifiedRecords: UnverifiedRecord[]): DoctorGroup[] {
  const groupsByDoctor = new Map<string, DoctorGroup>();
  for (const unverifiedRecord of unverifiedRecords) {
    const doctorName = unverifiedRecord.doctor.fullname;
    const group = groupsByDoctor.get(doctorName) ?? { doctor: unverifiedRecord.doctor, records: [] };
    group.records.push(unverifiedRecord);
    groupsByDoctor.set(doctorName, group);
  }
  return [...groupsByDoctor.values()];
}

/**
 * Opens after the patient has pressed a clinic's reminder. Leads to the appointment, or lists the patient records that
 * the patient has to claim (add to the account) first.
 */
export function ApptConfirmationIntermediary({
  route,
}: ScreenProps<typeof AppointmentScreens.ApptConfirmationIntermediary>) {
  const navigation = useNavigation();
  const { unverifiedRecords, hasFailed, refresh } = useUnverifiedRecords(route.params);
  const requestClaim = useClaimRequest();
  const confirmCancel = () => navigation.navigate(ScreenNames.UnbindUnverifiedTokens);
  useBackKey(confirmCancel, Boolean(unverifiedRecords));

  if (hasFailed)
    return (
      <PlainScreen ready headType="close">
        <LoadingOrError contentName="Your appointment" hasFailed onRetry={refresh} />
      </PlainScreen>
    );
  if (!unverifiedRecords) return <PlainScreen ready={false} showTopBar={false} />;
  return (
    <PlainScreen
      ready
      title="Verify Profiles"
      headType="close"
      onPress={confirmCancel}
      lastComponentFloating={false}
      lastComponent={
        <View style={styles.bottom}>
          <Button xClass="btn004Unselected" title="Cancel Verification" onPress={confirmCancel} />
        </View>
      }
    >
      <View style={styles.page}>
        <Text xClass="Paragraph1">
          You have profiles that haven't been verified. Tap the verify button to add them to your account.
        </Text>
        {groupUnverifiedTokens(unverifiedRecords).map(({ doctor, records }) => (
          <DoctorCard key={doctor.fullname} doctor={doctor} records={records} onVerify={requestClaim} />
        ))}
      </View>
    </PlainScreen>
  );
}

const compareByPatientName = (a: UnverifiedRecord, b: UnverifiedRecord) =>
  a.patient.fullname.localeCompare(b.patient.fullname);

function DoctorCard({ doctor, records, onVerify }: DoctorGroup & { onVerify: (recordToken: string) => void }) {
  const doctorName = doctorNameCreator(doctor.fullname, !!doctor.provider, doctor.hidesalutation);
  const sortedRecords = [...records].sort(compareByPatientName);
  return (
    <ShadowPanel style={styles.card}>
      <View style={styles.row}>
        <DoctorAvatar avatar_url={doctor.profileurl} style={styles.avatar} />
        <View style={styles.doctorTexts}>
          <Text xClass="Title3">{doctorName}</Text>
          <Text xClass={['Body3', 'gray600']} numberOfLines={1}>
            {doctor.mainspecialty}
          </Text>
        </View>
      </View>
      {sortedRecords.map(({ token, patient }) => (
        <View key={token} style={styles.row}>
          <Text xClass={['Body1', 'flex']} numberOfLines={1}>
            {patient.fullname}
          </Text>
          <Button
            xClass="btn004Blue"
            title="Verify"
            aria-label={`Verify ${patient.fullname}`}
            onPress={() => onVerify(token)}
          />
        </View>
      ))}
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
  card: { gap: 14, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  doctorTexts: { flex: 1 },
  avatar: { width: 48, height: 48 },
  bottom: { padding: 20 },
});
