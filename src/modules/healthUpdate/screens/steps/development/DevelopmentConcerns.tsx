import { useHealthForm, useQuestionnaire } from '../../../answers/useHealthForm';
import { type AgeGroup, HealthFormAnswerIDsV2 as ChoiceIDs, HealthFormQuestionIDsV2 } from '../../../constants';
import { CheckboxQuestion } from '../../controls/choices';
import { chooseAllInstruction, StepPage } from '../../controls/layout';

type ChoiceRules = {
  noneID: string;
  /** The minimum age in months at which a choice is shown. */
  minMonthsByChoice: Record<string, number>;
};

const choiceRulesByAgeGroup: Partial<Record<AgeGroup, ChoiceRules>> = {
  infant: {
    noneID: ChoiceIDs.c4GoodDevelopment,
    minMonthsByChoice: { [ChoiceIDs.c1NoSmiles]: 6, [ChoiceIDs.c2NoTurnTowardsSound]: 6, [ChoiceIDs.c3CannotSit]: 9 },
  },
  toddler: {
    noneID: ChoiceIDs.c6NoDevelopmentRedFlags,
    minMonthsByChoice: {
      [ChoiceIDs.c1DoesNotRespondToName]: 12,
      [ChoiceIDs.c2NoWords]: 18,
      [ChoiceIDs.c3NotWalking]: 18,
    },
  },
};

export function DevelopmentConcerns() {
  // If the age is unknown, all choices are shown.
  const { ageGroup, months: ageInMonths = Number.POSITIVE_INFINITY } = useQuestionnaire();
  const questionID = HealthFormQuestionIDsV2.developmentRedFlags;
  const { choices } = useHealthForm(questionID);
  const { noneID, minMonthsByChoice } = choiceRulesByAgeGroup[ageGroup] ?? {};
  const choicesForAge = choices.filter(({ choice_id }) => ageInMonths >= (minMonthsByChoice?.[choice_id] ?? 0));
  const labelledChoices = choicesForAge.map((choice) =>
    choice.choice_id === noneID ? { ...choice, choice_label: 'None — everything seems on track' } : choice,
  );
  return (
    <StepPage>
      <CheckboxQuestion
        questionID={questionID}
        title="Have you noticed any of the following developmental concerns?"
        instruction={chooseAllInstruction}
        choices={labelledChoices}
        noneID={noneID}
      />
    </StepPage>
  );
}
