import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import { useHealthForm, useHealthFormPatient, useQuestionnaire, useWhenShown } from '../../../answers/useHealthForm';
import type { Ticked } from '../../../answers/wire';
import { CheckboxQuestion, RadioQuestion } from '../../controls/choices';
import { TextAnswer } from '../../controls/texts';
import { AmountPerBottleField, amountStyles } from './AmountPerBottleField';

export const milkPerDay = 'How much milk does your child drink per day?';
const mainSource = 'Milk is their main source of nutrition at this age.';
const alongside = 'Milk continues to be an excellent source of nutrition alongside solid foods.';

function useHeadings() {
  const { version } = useQuestionnaire();
  const { patientBirthdate, patientDetails } = useHealthFormPatient();
  if (version === 2)
    return {
      kind: { title: 'What milk is your child drinking?', hint: mainSource, asksForAll: true },
      amount: milkPerDay,
    };
  const hint = Number(getAgeInMonths(patientBirthdate)) > 6 ? alongside : mainSource;
  return {
    kind: { title: 'What milk does your child drink? (Check all that apply)', hint },
    amount: `How much milk does ${String(patientDetails?.gender) === '0' ? 'he' : 'she'} drink in a day?`,
  };
}

/** Which milk, and then how much. */
export function MilkSection() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const headings = useHeadings();
  const kinds = useHealthForm<Ticked[]>(questionIDs.milkType).answer ?? [];
  const intake = useHealthForm(questionIDs.milkIntakeAmount);

  /** The row with the amounts opens by itself, unless the parent has said that they are unsure. */
  function followKinds(ticked: Ticked[], before = kinds) {
    if (intake.answer === answerIDs.unsure) return;
    if (version === 1) intake.setAnswer(ticked.length ? answerIDs.intake : null);
    else if (ticked.length && !before.length) intake.setAnswer(answerIDs.intake);
  }
  useWhenShown(() => intake.answer === undefined && followKinds(kinds, []));

  const amounts = (
    <View style={styles.amounts}>
      <View style={amountStyles.row}>
        <TextAnswer
          questionID={questionIDs.frequencyPerDay}
          aria-label="Times per day"
          placeholder="Number"
          keyboardType="phone-pad"
          style={amountStyles.box}
        />
        <Text xClass={['bold', 'gray400']}>times per day</Text>
      </View>
      <AmountPerBottleField />
    </View>
  );
  return (
    <>
      <CheckboxQuestion questionID={questionIDs.milkType} {...headings.kind} onChange={followKinds} />
      {kinds.length > 0 && (
        <RadioQuestion
          questionID={questionIDs.milkIntakeAmount}
          title={headings.amount}
          rowOf={(id) => (id === answerIDs.intake ? { subcomponent: amounts } : undefined)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ amounts: { gap: 8, paddingLeft: 32 } });
