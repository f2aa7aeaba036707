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
import type { UnclaimedRecord } from '../../schemas';
import { useUnclaimedRecords, useVerify } from './useIntermediary';

type Group = { doctor: UnclaimedRecord['doctor']; tokens: UnclaimedRecord[] };

function groupUnverifiedTokens(records: UnclaimedRecord[]): Group[] {
  const groups = new Map<string, Group>();
  for (const record of records) {
    const { doctor, tokens } = groups.get(record.doctor.fullname) ?? { doctor: record.doctor, tokens: [] };
    groups.set(doctor.fullname, { doctor, tokens: [...tokens, record] });
  }
  return [...groups.values()];
}

/** Stands between a clinic's reminder and its appointment. */
export function ApptConfirmationIntermediary({
  route,
}: ScreenProps<typeof AppointmentScreens.ApptConfirmationIntermediary>) {
  const navigation = useNavigation();
  const { records, hasFailed, refresh } = useUnclaimedRecords(route.params);
  const verify = useVerify();
  const cancel = () => navigation.navigate(ScreenNames.UnbindUnverifiedTokens);
  // Until then there is nothing to cancel, and the key goes back.
  useBackKey(cancel, Boolean(records));

  if (hasFailed)
    return (
      <PlainScreen ready headType="close">
        <LoadingOrError contentName="Your appointment" hasFailed onRetry={refresh} />
      </PlainScreen>
    );
  if (!records) return <PlainScreen ready={false} showTopBar={false} />;
  return (
    <PlainScreen
      ready
      title="Verify Profiles"
      headType="close"
      onPress={cancel}
      lastComponentFloating={false}
      lastComponent={
        <View style={styles.bottom}>
          <Button xClass="btn004Unselected" title="Cancel Verification" onPress={cancel} />
        </View>
      }
    >
      <View style={styles.page}>
        <Text xClass="Paragraph1">
          You have profiles that haven't been verified. Tap the verify button to add them to your account.
        </Text>
        {groupUnverifiedTokens(records).map((group) => (
          <DoctorCard key={group.doctor.fullname} {...group} onVerify={verify} />
        ))}
      </View>
    </PlainScreen>
  );
}

const byPatient = (a: UnclaimedRecord, b: UnclaimedRecord) => a.patient.fullname.localeCompare(b.patient.fullname);

const DoctorCard = ({ doctor, tokens, onVerify }: Group & { onVerify: (token: string) => void }) => (
  <ShadowPanel style={styles.card}>
    <View style={styles.row}>
      <DoctorAvatar avatar_url={doctor.profileurl} style={styles.avatar} />
      <View style={styles.fill}>
        <Text xClass="Title3">{doctorNameCreator(doctor.fullname, !!doctor.provider, doctor.hidesalutation)}</Text>
        <Text xClass={['Body3', 'gray600']} numberOfLines={1}>
          {doctor.mainspecialty}
        </Text>
      </View>
    </View>
    {[...tokens].sort(byPatient).map(({ token, patient }) => (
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

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
  card: { gap: 14, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  avatar: { width: 48, height: 48 },
  bottom: { padding: 20 },
});
