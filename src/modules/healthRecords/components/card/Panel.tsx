import QuestionsIcon from '@tabler/icons/outline/clipboard-heart.svg';
import type { ComponentType } from 'react';

import { Theme } from '@/components/theme/Theme';

import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { BABYBOOK_PREVIEW_CHOICES, HealthUpdateStatuses } from '../../constants';
import { useBestLatestConsultation } from '../../consultation/useBestLatestConsultation';
import { useUpcomingConsultationConfig } from '../../consultation/useUpcomingConsultationConfig';
import { useHealthUpdateProgress, useOpenQuestions } from '../../healthUpdate/useHealthResponse';
import { useSelectedPreview } from '../BabyProfileSelectorBottomSheet';
import { HealthUpdateProgress } from '../HealthUpdateProgress';
import { ActionRow, GrowthPreview, MilestonesPreview, VaccinePreview, Value } from './previews';

const { carrotOrange, purple } = Theme.Colors.brand;

const previews: Record<string, ComponentType> = {
  [BABYBOOK_PREVIEW_CHOICES.GROWTH]: GrowthPreview,
  [BABYBOOK_PREVIEW_CHOICES.MILESTONE]: MilestonesPreview,
};

/** The chosen preview, unless the doctor's questions for a near visit wait for their answers. */
export function Panel() {
  const { selectedBabyToken: token } = useSelectedBaby();
  const Preview = previews[useSelectedPreview().selectedPreview ?? ''] ?? VaccinePreview;
  const { consultation } = useBestLatestConsultation(token);
  const visit = useUpcomingConsultationConfig({ token, appointment: consultation });
  const questions = useOpenQuestions(consultation);
  const progress = useHealthUpdateProgress(questions?.responseid);

  if (!visit.isAppointmentNearing || !questions) return <Preview key={token} />;
  return (
    <ActionRow
      icon={<QuestionsIcon aria-hidden width={24} height={24} color={purple} />}
      caption={`Questions from ${visit.doctor?.displayname ?? 'your doctor'}`}
    >
      {questions.status === HealthUpdateStatuses.draft ? (
        <HealthUpdateProgress progress={progress} />
      ) : (
        <Value color={carrotOrange}>Action Needed</Value>
      )}
    </ActionRow>
  );
}
