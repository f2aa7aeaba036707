import { useHealthForm, useQuestionnaire } from '../../../answers/useHealthForm';
import { type AgeGroup, HealthFormAnswerIDsV2 as Flags, HealthFormQuestionIDsV2 } from '../../../constants';
import { CheckboxQuestion } from '../../controls/choices';
import { StepPage } from '../../controls/layout';

/** `from` is the age in months before which a sign is no cause for concern. */
const rules: Partial<Record<AgeGroup, { noneID: string; from: Record<string, number> }>> = {
  infant: {
    noneID: Flags.c4GoodDevelopment,
    from: { [Flags.c1NoSmiles]: 6, [Flags.c2NoTurnTowardsSound]: 6, [Flags.c3CannotSit]: 9 },
  },
  toddler: {
    noneID: Flags.c6NoDevelopmentRedFlags,
    from: { [Flags.c1DoesNotRespondToName]: 12, [Flags.c2NoWords]: 18, [Flags.c3NotWalking]: 18 },
  },
};

export function DevelopmentConcerns() {
  const { ageGroup, months = Number.POSITIVE_INFINITY } = useQuestionnaire();
  const questionID = HealthFormQuestionIDsV2.developmentRedFlags;
  const { noneID, from } = rules[ageGroup] ?? {};
  const choices = useHealthForm(questionID)
    .choices.filter(({ choice_id }) => months >= (from?.[choice_id] ?? 0))
    .map((choice) =>
      choice.choice_id === noneID ? { ...choice, choice_label: 'None — everything seems on track' } : choice,
    );
  return (
    <StepPage>
      <CheckboxQuestion
        questionID={questionID}
        title="Have you noticed any of the following developmental concerns?"
        asksForAll
        choices={choices}
        noneID={noneID}
      />
    </StepPage>
  );
}
