import { useHealthForm } from '../../../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 as IDs } from '../../../constants';
import { RadioQuestion } from '../../controls/choices';
import { StepPage } from '../../controls/layout';
import { TextQuestion } from '../../controls/texts';

export function School() {
  const hasConcerns = useHealthForm(IDs.hasLearningConcerns).answer === HealthFormAnswerIDsV2.c1YesLearningConcerns;
  return (
    <StepPage>
      <RadioQuestion
        questionID={IDs.attendingSchool}
        title="Is your child currently attending preschool or kindergarten?"
      />
      <RadioQuestion
        questionID={IDs.adjustingSociallyEmotionally}
        title="Is your child adjusting well socially and emotionally?"
      />
      <RadioQuestion
        questionID={IDs.hasLearningConcerns}
        title="Do you have any concerns about your child's learning, attention, or behavior?"
      />
      {hasConcerns && <TextQuestion questionID={IDs.specifyLearningConcerns} />}
    </StepPage>
  );
}
