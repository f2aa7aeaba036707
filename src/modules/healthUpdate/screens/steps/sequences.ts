/*
 * Chooses which questionnaire steps to show, and in which order, from the reason of the
 * appointment, the version and the child's age. The order matters beyond this code: `useSteps`
 * uses the position in the list as the current step and saves progress as a fraction of the list's
 * length.
 */
import type { Questionnaire } from '../../answers/openQuestionnaire';
import { AgeGroupIDs, idsByVersion } from '../../constants';
import type { stepComponents } from './stepComponents';

export type StepName = 'reason' | keyof typeof stepComponents;

type QuestionnaireVariant = Pick<Questionnaire, 'version' | 'ageGroup' | 'months'>;

const minMonthsForDevelopmentConcerns = 6;

function getStepsByAge({ version, ageGroup, months = 0 }: QuestionnaireVariant): StepName[] {
  if (version === 1) return [];
  if (ageGroup === AgeGroupIDs.earlyChildhood) return ['school'];
  // Missing `months` count as 0, so the step is left out: 5 months adds nothing, 6 months adds the
  // step.
  return months < minMonthsForDevelopmentConcerns ? [] : ['developmentConcerns'];
}

/** Returns the steps of the questionnaire, which depend on the reason of the appointment. */
export function pickSequence(reasonID: string | null | undefined, questionnaire: QuestionnaireVariant): StepName[] {
  const { regularCheckup, unwell } = idsByVersion[questionnaire.version].answerIDs;
  if (reasonID === unwell) return ['reason', 'symptoms', 'symptomsTimeline', 'medication', 'otherConcerns'];
  if (reasonID === regularCheckup) {
    return [
      'reason',
      'eatingHabits',
      'defecation',
      'development',
      ...getStepsByAge(questionnaire),
      'allergies',
      'medication',
      'otherConcerns',
    ];
  }
  // Without steps, the screen asks for the reason and disables "Next".
  return [];
}
