import { Text } from '@/components/text/StyledText';

import { useHealthForm, useQuestionnaire } from '../../answers/useHealthForm';
import type { Ticked } from '../../answers/wire';
import { CheckboxQuestion, isTicked, RadioQuestion } from '../controls/choices';
import { FieldCalendarBottomSheetModal } from '../controls/FieldCalendarBottomSheetModal';
import { Heading, StepPage } from '../controls/layout';
import { TextQuestion } from '../controls/texts';

export function Symptoms() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const hasOther = isTicked(useHealthForm<Ticked[]>(questionIDs.symptoms).answer, answerIDs.otherSymptom);
  return (
    <StepPage showsEnd={hasOther}>
      <CheckboxQuestion
        questionID={questionIDs.symptoms}
        title="Is your child experiencing any of the following symptoms?"
      />
      {hasOther && <TextQuestion questionID={questionIDs.otherSymptoms} />}
    </StepPage>
  );
}

const onset = 'When did the symptoms start?';

export function SymptomsTimeline() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const hasFever = isTicked(useHealthForm<Ticked[]>(questionIDs.symptoms).answer, answerIDs.fever);
  return (
    <StepPage>
      <Heading title={onset} />
      <FieldCalendarBottomSheetModal questionID={questionIDs.symptomsOnset} label={onset} />
      {hasFever && (
        <TextQuestion
          questionID={questionIDs.highestTemp}
          title="What was the highest recorded temperature?"
          multiline={false}
          inputMode="decimal"
          tail={<Text xClass="Body6">°C</Text>}
        />
      )}
      <RadioQuestion
        questionID={questionIDs.eatingDrinking}
        title="Has your child been drinking and eating normally?"
      />
    </StepPage>
  );
}
