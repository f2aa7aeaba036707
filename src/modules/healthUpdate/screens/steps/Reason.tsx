import { StyleSheet, View } from 'react-native';

import { BabyFaceIcon, BabyFaceSickIcon } from '@/modules/BabyBook/components/BabyFaceIcon';

import type { SelectedChoice } from '../../answers/answerFormats';
import { useHealthForm, useHealthFormPatient, useQuestionnaire } from '../../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../../constants';
import { CheckboxQuestion, isChoiceSelected, Radios } from '../controls/choices';
import { chooseAllInstruction, Heading, StepPage } from '../controls/layout';
import { TextQuestion } from '../controls/texts';

type RadioButtonProps = { selected?: boolean; disabled?: boolean; iconType?: 'default' | 'sick' };

function BabyRadioButton({ selected, disabled, iconType }: RadioButtonProps) {
  const FaceIcon = iconType === 'sick' ? BabyFaceSickIcon : BabyFaceIcon;
  return (
    <View aria-hidden style={disabled && !selected && styles.faded}>
      <FaceIcon width={35} height={35} />
    </View>
  );
}

const SickRadioButton = (props: RadioButtonProps) => <BabyRadioButton {...props} iconType="sick" />;

type ReasonStepProps = {
  /** Null if the user has deselected the reason. The saved answer stays. */
  selectedReason?: string | null;
  onChange: (reasonID: string | null) => void;
};

export function ReasonStep({ selectedReason, onChange }: ReasonStepProps) {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const { choices, answer: savedReason } = useHealthForm(questionIDs.reason);
  const { patientFirstname } = useHealthFormPatient();
  const title = `What brings you and your ${version === 1 ? 'baby' : 'child'} in to see me?`;
  const subtitles = {
    [answerIDs.regularCheckup]: `Let's ensure ${patientFirstname} stays healthy with up-to-date checkups and clearances`,
    [answerIDs.unwell]: "Concerned about sudden symptoms? Let's figure out what's happening",
  };
  const getChoiceProps = (choiceID: string) => {
    const isCheckup = choiceID === answerIDs.regularCheckup;
    const hasCustomLabel = version === 2 && !isCheckup;
    // `savedReason` doesn't change when the user deselects the reason, so the subtitle stays visible.
    const isSavedReason = choiceID === savedReason;
    return {
      radioComponent: isCheckup ? BabyRadioButton : SickRadioButton,
      subtitle: isSavedReason ? subtitles[choiceID] : undefined,
      contentStyle: styles.choiceTexts,
      disableDeselection: version === 2,
      ...(hasCustomLabel && { label: "My child isn't feeling well" }),
    };
  };
  return (
    <StepPage>
      <Heading title={title} />
      <Radios
        title={title}
        choices={choices}
        value={selectedReason}
        onChange={onChange}
        getChoiceProps={getChoiceProps}
      />
    </StepPage>
  );
}

/** This step is not used yet: `pickSequence` never returns `reasonConcerns`. */
export function ReasonConcerns() {
  const { concernsSinceLastVisit, otherConcernsSinceLastVisit } = HealthFormQuestionIDsV2;
  const { answer: selectedConcerns } = useHealthForm<SelectedChoice[]>(concernsSinceLastVisit);
  const hasOtherConcerns = isChoiceSelected(selectedConcerns, HealthFormAnswerIDsV2.c5OtherConcerns);
  return (
    <StepPage shouldScrollToTextField={hasOtherConcerns}>
      <CheckboxQuestion
        questionID={concernsSinceLastVisit}
        title="Any concerns since the last visit?"
        instruction={chooseAllInstruction}
      />
      {hasOtherConcerns && <TextQuestion questionID={otherConcernsSinceLastVisit} />}
    </StepPage>
  );
}

const styles = StyleSheet.create({ faded: { opacity: 0.6 }, choiceTexts: { gap: 8, justifyContent: 'center' } });
