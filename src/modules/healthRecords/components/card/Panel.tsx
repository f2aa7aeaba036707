import QuestionnaireIcon from '@tabler/icons/outline/clipboard-heart.svg';
import type { ComponentType } from 'react';

import { Theme } from '@/components/theme/Theme';

import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { BABYBOOK_PREVIEW_CHOICES, HealthUpdateStatuses } from '../../constants';
import { useBestLatestConsultation } from '../../consultation/useBestLatestConsultation';
import { useUpcomingConsultationConfig } from '../../consultation/useUpcomingConsultationConfig';
import { useHealthUpdateProgress, useUnansweredQuestionnaire } from '../../healthUpdate/useQuestionnaireQuery';
import { useSelectedPreview } from '../BabyProfileSelectorBottomSheet';
import { HealthUpdateProgress } from '../HealthUpdateProgress';
import { GrowthPreview, IconRow, MilestonesPreview, VaccinePreview, Value } from './previews';

const { carrotOrange, purple } = Theme.Colors.brand;

const previewComponents: Record<string, ComponentType> = {
  [BABYBOOK_PREVIEW_CHOICES.GROWTH]: GrowthPreview,
  [BABYBOOK_PREVIEW_CHOICES.MILESTONE]: MilestonesPreview,
};

/** The content of the baby's card: an unanswered questionnaire, or else the preview that the user has selected. */
export function Panel() {
  const { selectedBabyToken: token } = useSelectedBaby();
  const { selectedPreview } = useSelectedPreview();
  const SelectedPreview = previewComponents[selectedPreview ?? ''] ?? VaccinePreview;
  const { consultation: appointment } = useBestLatestConsultation(token);
  const { isAppointmentNearing, doctor } = useUpcomingConsultationConfig({ token, appointment });
  const unansweredQuestionnaire = useUnansweredQuestionnaire(appointment);
  const progress = useHealthUpdateProgress(unansweredQuestionnaire?.responseid);

  if (!isAppointmentNearing || !unansweredQuestionnaire) return <SelectedPreview key={token} />;
  return (
    <IconRow
      icon={<QuestionnaireIcon aria-hidden width={24} height={24} color={purple} />}
      caption={`Questions from ${doctor?.displayname ?? 'your doctor'}`}
    >
      {unansweredQuestionnaire.status === HealthUpdateStatuses.draft ? (
        <HealthUpdateProgress progress={progress} />
      ) : (
        <Value color={carrotOrange}>Action Needed</Value>
      )}
    </IconRow>
  );
}
