import { StyleSheet } from 'react-native';

import { LiveRegion } from '@/components/text/LiveRegion';
import { Text } from '@/components/text/StyledText';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import {
  useHealthForm,
  useHealthFormPatient,
  useQuestionnaire,
  useUpdateAnswerOnMount,
} from '../../../answers/useHealthForm';
import { Heading } from '../../controls/layout';
import { SteppedSlider } from '../../controls/SteppedSlider';
import { ageGroupExtractor, assessmentTextExtractor } from './assessment';

const hoursPerStep = 0.5;

export function ScreenTime() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const { choices, answer, setAnswer, disabled } = useHealthForm(questionIDs.screenTime);
  const { patientBirthdate } = useHealthFormPatient();
  // If the age is unknown ('NULL'), use the assessment for the youngest children.
  const ageInMonths = Number(getAgeInMonths(patientBirthdate)) || 0;
  const selectedIndex = Math.max(0, answerIDs.screenTimes.indexOf(answer ?? ''));
  const hours = selectedIndex * hoursPerStep;
  const setHours = (newHours: number) => {
    const newIndex = newHours / hoursPerStep;
    setAnswer(answerIDs.screenTimes[newIndex] ?? null);
  };
  // The user may go to the next step without moving the slider, so save its initial value.
  useUpdateAnswerOnMount(() => setHours(hours));

  const { title, description } = assessmentTextExtractor(ageGroupExtractor(ageInMonths), hours);
  // There is a choice for each half hour, but the slider only has labels for whole hours.
  const wholeHourChoices = choices.filter((_, index) => index % 2 === 0);
  return (
    <>
      <Heading title="How many hours of screen time does your child get in a day? (TV, tablet, phone)" />
      <SteppedSlider
        label="Hours of screen time"
        value={hours}
        maxValue={4}
        step={hoursPerStep}
        trackMarkLabels={wholeHourChoices.map(({ choice_label }) => choice_label)}
        disabled={disabled}
        onChange={setHours}
      />
      <LiveRegion style={styles.assessment}>
        <Text xClass={['Body2', 'dodgerBlue']}>{title}</Text>
        <Text xClass="Body3">{description}</Text>
      </LiveRegion>
    </>
  );
}

const styles = StyleSheet.create({
  assessment: { gap: 4, padding: 16, borderWidth: 1, borderRadius: 14, borderColor: 'rgba(28, 158, 249, 0.50)' },
});
