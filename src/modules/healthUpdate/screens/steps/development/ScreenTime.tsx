import { StyleSheet } from 'react-native';

import { LiveRegion } from '@/components/text/LiveRegion';
import { Text } from '@/components/text/StyledText';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import { useHealthForm, useHealthFormPatient, useQuestionnaire, useWhenShown } from '../../../answers/useHealthForm';
import { Heading } from '../../controls/layout';
import { SteppedSlider } from '../../controls/SteppedSlider';
import { ageGroupExtractor, assessmentTextExtractor } from './assessment';

const step = 0.5;

export function ScreenTime() {
  const { questionIDs, answerIDs } = useQuestionnaire();
  const { choices, answer, setAnswer, disabled } = useHealthForm(questionIDs.screenTime);
  const months = Number(getAgeInMonths(useHealthFormPatient().patientBirthdate)) || 0;
  const hours = Math.max(0, answerIDs.screenTimes.indexOf(answer ?? '')) * step;
  const setHours = (value: number) => setAnswer(answerIDs.screenTimes[value / step] ?? null);
  useWhenShown(() => setHours(hours));

  const { title, description } = assessmentTextExtractor(ageGroupExtractor(months), hours);
  const labels = choices.filter((_, place) => place % 2 === 0).map(({ choice_label }) => choice_label);
  return (
    <>
      <Heading title="How many hours of screen time does your child get in a day? (TV, tablet, phone)" />
      <SteppedSlider
        label="Hours of screen time"
        value={hours}
        maxValue={4}
        step={step}
        trackMarkLabels={labels}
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
