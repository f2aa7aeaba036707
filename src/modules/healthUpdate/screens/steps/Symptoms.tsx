import { Text } from '@/components/text/StyledText';

import type { SelectedChoice } from '../../answers/answerFormats';
import { useHealthForm, useQuestionnaire } from '../../answers/useHealthForm';
import { CheckboxQuestion, isChoiceSelected, RadioQuestion } from '../controls/choices';
import { FieldCalendarBottomSheetModal } from '../controls/FieldCalendarBottomSheetModal';
import { Heading, StepPage } from '../controls/layout';
import { TextQuestion } from '../controls/texts';

export function Symptoms() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const { answer: selectedSymptoms } = useHealthForm<SelectedChoice[]>(questionIDs.symptoms);
  const hasOtherSymptom = isChoiceSelected(selectedSymptoms, answerIDs.otherSymptomChoice);
  return (
    <StepPage shouldScrollToTextField={hasOtherSymptom}>
      <CheckboxQuestion
        questionID={questionIDs.symptoms}
        title="Is your child experiencing any of the following symptoms?"
      />
      {hasOtherSymptom && <TextQuestion questionID={questionIDs.otherSymptoms} />}
    </StepPage>
  );
}

const onsetTitle = 'When did the symptoms start?';

export function SymptomsTimeline() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const { answer: selectedSymptoms } = useHealthForm<SelectedChoice[]>(questionIDs.symptoms);
  const hasFever = isChoiceSelected(selectedSymptoms, answerIDs.fever);
  return (
    <StepPage>
      <Heading title={onsetTitle} />
      <FieldCalendarBottomSheetModal questionID={questionIDs.symptomsOnset} label={onsetTitle} />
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
