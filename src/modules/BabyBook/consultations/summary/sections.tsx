/*
 * Provides the sections below the top card of the consultation summary: growth, questionnaire,
 * vaccines and files. They get their data from the summary screen and share one layout with a
 * heading. The questionnaire and the vaccines disappear when there is nothing to show, while the
 * files keep their heading and show an empty state. Growth tiles and the link to further files
 * open other screens and pass the token along.
 */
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
import type { useQuestionnaireQuery } from '@/modules/healthRecords/healthUpdate/useQuestionnaireQuery';
import type { ConsultationDose, ConsultationFile, PastConsultation } from '@/modules/healthRecords/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { VitalDisplay } from '../../components/VitalDisplay';
import { generateGrowthMeasurementDisplayData } from '../../components/vitalDisplayData';
import { formatDoctorName } from '../../formatDoctorName';
import { type ConsultationParams, ScreenNames } from '../../routeNames';
import { ConsultationFileCard } from '../ConsultationFileCard';
import { ImmunizationCard } from '../ImmunizationCard';

/** The name of this screen in analytics events. */
const analyticsSource = 'consult_summary';
/**
 * Files beyond this number are only counted, in a link below the cards.
 */
const maxVisibleFiles = 3;

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" xClass="Title3">
      {title}
    </Text>
    {children}
  </View>
);

/**
 * `appointmentDate` is the day of the visit, which is handed on together with the vitals to create
 * the display data.
 */
type GrowthProps = { token: string; vitalsSet: PastConsultation['latestvitals']; appointmentDate?: string };

export function GrowthMeasurementsSection({ token, vitalsSet, appointmentDate }: GrowthProps) {
  const navigation = useNavigation();
  const { height, weight } = generateGrowthMeasurementDisplayData(vitalsSet, appointmentDate);
  // Both tiles lead to the same screen, and `type` tells it which chart to show. The token has to
  // go along, since the baby of this visit may not be the selected one.
  const openChart = (chartType: ChartType) =>
    navigation.navigate(ScreenNames.profileGrowthCharts, {
      babyToken: token,
      type: chartType,
      source: analyticsSource,
    });
  return (
    <Section title="Growth Measurements">
      <View style={styles.tiles}>
        <VitalDisplay title="Height" vitalDisplay={height} onPress={() => openChart('height')} />
        <VitalDisplay title="Weight" vitalDisplay={weight} onPress={() => openChart('weight')} />
      </View>
    </Section>
  );
}

/**
 * The summary screen owns the query and passes it whole, because the section needs its loading
 * state and `refresh` as well as the response.
 */
type HealthLogProps = { token: string; questionnaireQuery: ReturnType<typeof useQuestionnaireQuery> };

/** The doctor's questionnaire for this consultation. Hidden if there is none. */
export function HealthLogSection({ token, questionnaireQuery }: HealthLogProps) {
  // The order of the checks matters: loaded without a response hides the section, and a response
  // shows the card even if `hasFailed` is set. Only without a response does the placeholder
  // appear, with a retry line after a failure and a spinner before that.
  const { response: questionnaire, isLoaded, hasFailed, refresh } = questionnaireQuery;
  // The card's title uses `||` on the formatted name, so an empty name also becomes "your doctor",
  // which `??` would not do.
  const { doctor, patient } = useDoctorAndPatient(token);
  // A missing response alone isn't enough to hide the section, since the request may still be
  // running or may have failed. Without `isLoaded`, the spinner and the retry line would not
  // appear.
  const hasNoQuestionnaire = isLoaded && !questionnaire;
  if (hasNoQuestionnaire) return null;
  return (
    <Section title="Health Log">
      {questionnaire ? (
        <HealthUpdatePromptCard
          isOutline
          hideButton
          patient={patient}
          token={token}
          source={analyticsSource}
          title={`Questions from ${formatDoctorName(doctor) || 'your doctor'}`}
          responseid={questionnaire.responseid}
          healthFormData={questionnaire}
        />
      ) : (
        <View style={styles.questionnairePlaceholder}>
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

/**
 * Without doses the heading goes too, so no empty section is left between its neighbors. The index
 * serves as key, so a card is tied to its position in the list and not to a particular dose.
 */
export function ImmunizationRecordSection({ token, data: doses }: { token: string; data: ConsultationDose[] }) {
  if (!doses.length) return null;
  return (
    <Section title="Immunization Records">
      {doses.map((dose, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: doses have no id
        <ImmunizationCard key={index} token={token} data={dose} />
      ))}
    </Section>
  );
}

export function AttachedFilesSection({
  token,
  pqeid: queueEntryId,
  files,
}: ConsultationParams & { files: ConsultationFile[] }) {
  const navigation = useNavigation();
  // Zero or negative if all files fit, and then there is no link. Five files give 5 - 3 = 2 and
  // "+2 more attached files", four give "+1 more attached file", and an empty list gives -3, so
  // only the empty state appears.
  const hiddenFileCount = files.length - maxVisibleFiles;
  // Passes the ids of the visit but not the files themselves.
  const openFiles = () => navigation.navigate(ScreenNames.profileLastConsultationFiles, { token, pqeid: queueEntryId });
  return (
    <Section title="Attached Files">
      {files.slice(0, maxVisibleFiles).map((file) => (
        <ConsultationFileCard key={file.uploadid} file={file} token={token} />
      ))}
      {hiddenFileCount > 0 && (
        <Text role="link" xClass={['Hyperlink3', 'dodgerblue']} onPress={openFiles}>
          {`+${hiddenFileCount} more attached ${hiddenFileCount > 1 ? 'files' : 'file'}`}
        </Text>
      )}
      {!files.length && (
        <View style={styles.emptyState}>
          <EmptyState {...EmptyStateInfo.Files} />
        </View>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  tiles: { flexDirection: 'row', gap: 12 },
  /** As high as the questionnaire's card, so that the sections below don't move when the card appears. */
  questionnairePlaceholder: { minHeight: 61, justifyContent: 'center' },
  emptyState: { height: 240 },
});
