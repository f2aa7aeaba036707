import { useQuestionnaire } from '../../../answers/useHealthForm';
import { AgeGroupIDs, HealthFormQuestionIDsV2 } from '../../../constants';
import { RadioQuestion } from '../../controls/choices';
import { StepPage } from '../../controls/layout';
import { Bedtime } from './Bedtime';
import { ScreenTime } from './ScreenTime';

/** Asks about the child's activity, screen time and sleep. */
export function Development() {
  const { version, ageGroup } = useQuestionnaire();
  const isBedtimeVisible = version === 1 || ageGroup !== AgeGroupIDs.infant;
  return (
    <StepPage>
      {version === 2 && ageGroup === AgeGroupIDs.earlyChildhood && (
        <RadioQuestion
          questionID={HealthFormQuestionIDsV2.physicalActivity}
          title="Does your child get at least 1 hour of active play or physical activity each day?"
        />
      )}
      <ScreenTime />
      {/* `Bedtime` also sets a default answer if the question is hidden, so always render it. */}
      <Bedtime isVisible={isBedtimeVisible} />
    </StepPage>
  );
}
