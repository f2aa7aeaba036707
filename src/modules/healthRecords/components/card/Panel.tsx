import QuestionnaireIcon from '@tabler/icons/outline/clipboard-heart.svg';
import type { ComponentType } from 'react';

import { Theme } from '@/components/theme/Theme';

import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { BABYBOOK_PREVIEW_CHOICES, HealthUpdateStatuses } from '../../constants';
import { useBestLatestConsultation } from '../../consultation/useBestLatestConsultation';
import { useUpcomingConsultationConfig } from '../../consultation/useUpcomingConsultationConfig';
import { useQuestionnaireProgress, useUnansweredQuestionnaire } from '../../healthUpdate/useQuestionnaireQuery';
import { useSelectedPreview } from '../BabyProfileSelectorBottomSheet';
import { QuestionnaireProgress } from '../QuestionnaireProgress';
import { CardText, GrowthPreview, IconRow, MilestonesPreview, VaccinePreview } from './previews';

const { carrotOrange, purple } = Theme.Colors.brand;

const previewComponents: Record<string, ComponentType> = {
  [BABYBOOK_PREVIEW_CHOICES.GROWTH]: GrowthPreview,
  [BABYBOOK_PREVIEW_CHOICES.MILESTONE]: MilestonesPreview,
};

/** Shows the doctor's questionnaire until it is submitted, and otherwise the baby's vaccines, growth or milestones. */
export function Panel() {
  const { selectedBabyToken: token } = useSelectedBaby();
  const { selectedPreview } = useSelectedPreview();
  const SelectedPreview = previewComponents[selectedPreview ?? ''] ?? VaccinePreview;
  const { consultation: appointment } = useBestLatestConsultation(token);
  const { isAppointmentNearing, doctor } = useUpcomingConsultationConfig({ token, appointment });
  const questionnaire = useUnansweredQuestionnaire(appointment);
  const progress = useQuestionnaireProgress(questionnaire?.responseid);

  if (!isAppointmentNearing || !questionnaire) return <SelectedPreview key={token} />;
  return (
    <IconRow
      icon={<QuestionnaireIcon aria-hidden width={24} height={24} color={purple} />}
      caption={`Questions from ${doctor?.displayname ?? 'your doctor'}`}
    >
      {questionnaire.status === HealthUpdateStatuses.draft ? (
        <QuestionnaireProgress progress={progress} />
      ) : (
        <CardText color={carrotOrange}>Action Needed</CardText>
      )}
    </IconRow>
  );
}
