import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountRemovePatientToken } from '@/modules/accounts/details';
import { getArchivedOrMergedTokens } from '@/modules/accounts/tokens';
import { PatientProfileItem } from '@/modules/queueTokens/components/PatientProfileItem';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

const explanation = [
  'If you think that a profile is missing, it might have been archived or merged by your doctor.',
  'You may press the button below to recheck if they are still archived or merged. Or you can also delete them all to remove this notice.',
  'Please contact your doctor if you think there is an error.',
];

/** Lists the patient records that clinics have archived or merged with another record. */
export function ArchivedMergedTokens() {
  const { refreshing, refreshFunc } = TokenData.useValue();
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const storedRecordDetails = useAppSelector((state) => state.DoctorPatientsList.data);
  const tokens = useMemo(
    () => getArchivedOrMergedTokens(patientRecords, mergedRecords).map(({ token }) => token),
    [patientRecords, mergedRecords],
  );
  const tokensWithDetails = tokens.filter((token) => storedRecordDetails[token]);
  const [deleteAll, isDeleting] = useAsyncAction(async () => {
    const results = await Promise.allSettled(tokens.map((token) => AccountRemovePatientToken(token)));
    const failureCount = results.filter(({ status }) => status === 'rejected').length;
    if (failureCount) {
      showError(`${failureCount} of ${tokens.length} profiles could not be deleted. Please try again.`);
    }
  });

  return (
    <PlainScreen title="Archived or Merged Profiles" headType="back">
      <View style={styles.page}>
        {explanation.map((paragraph) => (
          <Text key={paragraph} xClass="Paragraph1">
            {paragraph}
          </Text>
        ))}
        <View style={styles.buttons}>
          <Button
            xClass="primary"
            title="Refresh Data"
            isLoading={refreshing}
            onPress={() => refreshFunc({ firstAttempt: true })}
          />
          <Button xClass="primary" title="Delete All" isLoading={isDeleting} onPress={deleteAll} />
        </View>
        <Text xClass="Paragraph1">
          You currently have <Text xClass={['Paragraph1', 'bold']}>{tokens.length}</Text> merged/archived profiles.
        </Text>
        {tokensWithDetails.length > 0 && (
          <Text xClass="Paragraph1">
            {'You still have data available for the following profiles.\nLogging out will lose this data.'}
          </Text>
        )}
        {tokensWithDetails.map((token) => (
          <PatientAndDoctor key={token} recordToken={token} />
        ))}
      </View>
    </PlainScreen>
  );
}

function PatientAndDoctor({ recordToken }: { recordToken: string }) {
  const { patient, doctor } = useDoctorAndPatient(recordToken);
  return (
    <ShadowPanel style={styles.card}>
      <PatientProfileItem item={{ ...patient, name: patient?.displayname, subtitle: 'Patient' }} />
      <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  page: { gap: 10, padding: 20 },
  buttons: { gap: 10, marginVertical: 10 },
  card: { gap: 10, padding: 10 },
});
