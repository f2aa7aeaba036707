import { useHealthForm } from '../../../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 as QuestionIDs } from '../../../constants';
import { RadioQuestion } from '../../controls/choices';
import { StepPage } from '../../controls/layout';
import { TextQuestion } from '../../controls/texts';

export function School() {
  const { answer } = useHealthForm(QuestionIDs.hasLearningConcerns);
  const hasLearningConcerns = answer === HealthFormAnswerIDsV2.c1YesLearningConcerns;
  return (
    <StepPage>
      <RadioQuestion
        questionID={QuestionIDs.attendingSchool}
        title="Is your child currently attending preschool or kindergarten?"
      />
      <RadioQuestion
        questionID={QuestionIDs.adjustingSociallyEmotionally}
        title="Is your child adjusting well socially and emotionally?"
      />
      <RadioQuestion
        questionID={QuestionIDs.hasLearningConcerns}
        title="Do you have any concerns about your child's learning, attention, or behavior?"
      />
      {hasLearningConcerns && <TextQuestion questionID={QuestionIDs.specifyLearningConcerns} />}
    </StepPage>
  );
}
