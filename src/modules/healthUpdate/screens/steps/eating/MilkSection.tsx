import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import type { SelectedChoice } from '../../../answers/answerFormats';
import {
  useHealthForm,
  useHealthFormPatient,
  useQuestionnaire,
  useUpdateAnswerOnMount,
} from '../../../answers/useHealthForm';
import { CheckboxQuestion, RadioQuestion } from '../../controls/choices';
import { chooseAllInstruction } from '../../controls/layout';
import { TextAnswer } from '../../controls/texts';
import { AmountPerBottleField, amountStyles } from './AmountPerBottleField';

export const milkAmountTitle = 'How much milk does your child drink per day?';
const milkIsMainFoodText = 'Milk is their main source of nutrition at this age.';
const milkWithSolidFoodText = 'Milk continues to be an excellent source of nutrition alongside solid foods.';

function useMilkTexts() {
  const { version } = useQuestionnaire();
  const { patientBirthdate, patientDetails } = useHealthFormPatient();
  if (version === 2) {
    return {
      typeHeading: {
        title: 'What milk is your child drinking?',
        explanation: milkIsMainFoodText,
        instruction: chooseAllInstruction,
      },
      amountTitle: milkAmountTitle,
    };
  }
  const ageInMonths = getAgeInMonths(patientBirthdate);
  const isAgeKnown = ageInMonths !== 'NULL';
  const isOldEnoughForSolidFood = isAgeKnown && ageInMonths > 6;
  const isBoy = String(patientDetails?.gender) === '0';
  return {
    typeHeading: {
      // No `instruction`, because the title already says that the user can choose several types.
      title: 'What milk does your child drink? (Check all that apply)',
      explanation: isOldEnoughForSolidFood ? milkWithSolidFoodText : milkIsMainFoodText,
    },
    amountTitle: `How much milk does ${isBoy ? 'he' : 'she'} drink in a day?`,
  };
}

export function MilkSection() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const { typeHeading, amountTitle } = useMilkTexts();
  const milkTypes = useHealthForm<SelectedChoice[]>(questionIDs.milkType).answer ?? [];
  const amountQuestion = useHealthForm(questionIDs.milkIntakeAmount);

  /** After the user has selected a type of milk, selects the choice that shows the fields for the amount. */
  function updateAmountChoice(newMilkTypes: SelectedChoice[], previousMilkTypes = milkTypes) {
    if (amountQuestion.answer === answerIDs.unsure) return;
    const drinksMilk = newMilkTypes.length > 0;
    const wasFirstTypeSelected = drinksMilk && !previousMilkTypes.length;
    if (version === 1) amountQuestion.setAnswer(drinksMilk ? answerIDs.intake : null);
    else if (wasFirstTypeSelected) amountQuestion.setAnswer(answerIDs.intake);
  }
  useUpdateAnswerOnMount(() => {
    if (amountQuestion.answer === undefined) updateAmountChoice(milkTypes, []);
  });

  const amountFields = (
    <View style={styles.amountFields}>
      <View style={amountStyles.row}>
        <TextAnswer
          questionID={questionIDs.frequencyPerDay}
          aria-label="Times per day"
          placeholder="Number"
          keyboardType="phone-pad"
          style={amountStyles.textBox}
        />
        <Text xClass={['bold', 'gray400']}>times per day</Text>
      </View>
      <AmountPerBottleField />
    </View>
  );
  return (
    <>
      <CheckboxQuestion questionID={questionIDs.milkType} {...typeHeading} onChange={updateAmountChoice} />
      {milkTypes.length > 0 && (
        <RadioQuestion
          questionID={questionIDs.milkIntakeAmount}
          title={amountTitle}
          getChoiceProps={(choiceID) => (choiceID === answerIDs.intake ? { subcomponent: amountFields } : undefined)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ amountFields: { gap: 8, paddingLeft: 32 } });
