import { StyleSheet, View } from 'react-native';

import { BabyFaceIcon, BabyFaceSickIcon } from '@/modules/BabyBook/components/BabyFaceIcon';

import { useHealthForm, useHealthFormPatient, useQuestionnaire } from '../../answers/useHealthForm';
import type { Ticked } from '../../answers/wire';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../../constants';
import { CheckboxQuestion, isTicked, Radios } from '../controls/choices';
import { Heading, StepPage } from '../controls/layout';
import { TextQuestion } from '../controls/texts';

type MarkProps = { selected?: boolean; disabled?: boolean; iconType?: 'default' | 'sick' };

function BabyRadioButton({ selected, disabled, iconType }: MarkProps) {
  const Face = iconType === 'sick' ? BabyFaceSickIcon : BabyFaceIcon;
  return (
    <View aria-hidden style={disabled && !selected && styles.faded}>
      <Face width={35} height={35} />
    </View>
  );
}

const SickRadioButton = (state: MarkProps) => <BabyRadioButton {...state} iconType="sick" />;

export function ReasonStep(held: { value?: string | null; onChange: (reason: string | null) => void }) {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const { choices, answer } = useHealthForm(questionIDs.reason);
  const { patientFirstname } = useHealthFormPatient();
  const title = `What brings you and your ${version === 1 ? 'baby' : 'child'} in to see me?`;
  const subtitles = {
    [answerIDs.regularCheckup]: `Let's ensure ${patientFirstname} stays healthy with up-to-date checkups and clearances`,
    [answerIDs.unwell]: "Concerned about sudden symptoms? Let's figure out what's happening",
  };
  const rowOf = (id: string) => {
    const isCheckup = id === answerIDs.regularCheckup;
    return {
      radioComponent: isCheckup ? BabyRadioButton : SickRadioButton,
      subtitle: id === answer ? subtitles[id] : undefined,
      contentStyle: styles.words,
      disableDeselection: version === 2,
      ...(version === 2 && !isCheckup && { label: "My child isn't feeling well" }),
    };
  };
  return (
    <StepPage>
      <Heading title={title} />
      <Radios title={title} choices={choices} value={held.value} onChange={held.onChange} rowOf={rowOf} />
    </StepPage>
  );
}

/** No sequence has this step yet. */
export function ReasonConcerns() {
  const { concernsSinceLastVisit, otherConcernsSinceLastVisit } = HealthFormQuestionIDsV2;
  const hasOther = isTicked(
    useHealthForm<Ticked[]>(concernsSinceLastVisit).answer,
    HealthFormAnswerIDsV2.c5OtherConcerns,
  );
  return (
    <StepPage showsEnd={hasOther}>
      <CheckboxQuestion questionID={concernsSinceLastVisit} title="Any concerns since the last visit?" asksForAll />
      {hasOther && <TextQuestion questionID={otherConcernsSinceLastVisit} />}
    </StepPage>
  );
}

const styles = StyleSheet.create({ faded: { opacity: 0.6 }, words: { gap: 8, justifyContent: 'center' } });
