import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { HealthUpdatePromptCard } from '@/modules/healthRecords/components/HealthUpdatePromptCard';
import type { ChartType } from '@/modules/healthRecords/growth/types';
import type { useHealthResponse } from '@/modules/healthRecords/healthUpdate/useHealthResponse';
import type { PastConsultation, VisitDose, VisitFile } from '@/modules/healthRecords/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { VitalDisplay } from '../../components/VitalDisplay';
import { generateGrowthMeasurementDisplayData } from '../../components/vitalDisplayData';
import { formatDoctorName } from '../../formatDoctorName';
import { type ConsultationParams, ScreenNames } from '../../routeNames';
import { ConsultationFileCard } from '../ConsultationFileCard';
import { ImmunizationCard } from '../ImmunizationCard';

const source = 'consult_summary';
const filesShown = 3;

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" xClass="Title3">
      {title}
    </Text>
    {children}
  </View>
);

type GrowthProps = { token: string; vitalsSet: PastConsultation['latestvitals']; appointmentDate?: string };

export function GrowthMeasurementsSection({ token, vitalsSet, appointmentDate }: GrowthProps) {
  const navigation = useNavigation();
  const { height, weight } = generateGrowthMeasurementDisplayData(vitalsSet, appointmentDate);
  const open = (type: ChartType) =>
    navigation.navigate(ScreenNames.profileGrowthCharts, { babyToken: token, type, source });
  return (
    <Section title="Growth Measurements">
      <View style={styles.tiles}>
        <VitalDisplay title="Height" vitalDisplay={height} onPress={() => open('height')} />
        <VitalDisplay title="Weight" vitalDisplay={weight} onPress={() => open('weight')} />
      </View>
    </Section>
  );
}

type LogProps = { token: string; questions: ReturnType<typeof useHealthResponse> };

/** Keeps its place until it is known whether the visit had questions. */
export function HealthLogSection({ token, questions: { response, isLoaded, hasFailed, refresh } }: LogProps) {
  const { doctor, patient } = useDoctorAndPatient(token);
  if (isLoaded && !response) return null;
  const title = `Questions from ${formatDoctorName(doctor) || 'your doctor'}`;
  return (
    <Section title="Health Log">
      {response ? (
        <HealthUpdatePromptCard
          {...{ patient, token, source, title }}
          isOutline
          hideButton
          responseid={response.responseid}
          healthFormData={response}
        />
      ) : (
        <View style={styles.questions}>
          {hasFailed ? (
            <LoadErrorLine contentName="The doctor's questions" onRetry={refresh} />
          ) : (
            <ActivityIndicator showLogo={false} />
          )}
        </View>
      )}
    </Section>
  );
}

export function ImmunizationRecordSection({ token, data }: { token: string; data: VisitDose[] }) {
  if (!data.length) return null;
  return (
    <Section title="Immunization Records">
      {data.map((dose, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: doses have no id
        <ImmunizationCard key={index} token={token} data={dose} />
      ))}
    </Section>
  );
}

export function AttachedFilesSection({ token, pqeid, files }: ConsultationParams & { files: VisitFile[] }) {
  const navigation = useNavigation();
  const more = files.length - filesShown;
  const openAll = () => navigation.navigate(ScreenNames.profileLastConsultationFiles, { token, pqeid });
  return (
    <Section title="Attached Files">
      {files.slice(0, filesShown).map((file) => (
        <ConsultationFileCard key={file.uploadid} file={file} token={token} />
      ))}
      {more > 0 && (
        <Text role="link" xClass={['Hyperlink3', 'dodgerblue']} onPress={openAll}>
          {`+${more} more attached file${more > 1 ? 's' : ''}`}
        </Text>
      )}
      {!files.length && (
        <View style={styles.empty}>
          <EmptyState {...EmptyStateInfo.Files} />
        </View>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  tiles: { flexDirection: 'row', gap: 12 },
  /** As high as their card. */
  questions: { minHeight: 61, justifyContent: 'center' },
  empty: { height: 240 },
});
