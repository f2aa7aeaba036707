import type { Questionnaire } from '../../answers/openQuestionnaire';
import { AgeGroupIDs, versions } from '../../constants';
import type { stepComponents } from './stepComponents';

export type StepName = 'reason' | keyof typeof stepComponents;

type Child = Pick<Questionnaire, 'version' | 'ageGroup' | 'months'>;

function stepsByAge({ version, ageGroup, months = 0 }: Child): StepName[] {
  if (version === 1) return [];
  if (ageGroup === AgeGroupIDs.earlyChildhood) return ['school'];
  return months < 6 ? [] : ['developmentConcerns'];
}

/** The steps for a reason of the visit; none while there is no reason that the app knows. */
export function pickSequence(reason: string | null | undefined, child: Child): StepName[] {
  const { regularCheckup, unwell } = versions[child.version].answerIDs;
  if (reason === unwell) return ['reason', 'symptoms', 'symptomsTimeline', 'medication', 'otherConcerns'];
  if (reason !== regularCheckup) return [];
  return [
    'reason',
    'eatingHabits',
    'defecation',
    'development',
    ...stepsByAge(child),
    'allergies',
    'medication',
    'otherConcerns',
  ];
}
