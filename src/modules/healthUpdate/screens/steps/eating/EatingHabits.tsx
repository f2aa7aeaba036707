import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

import type { SelectedChoice } from '../../../answers/answerFormats';
import { useHealthForm, useQuestionnaire, useUpdateAnswerOnMount } from '../../../answers/useHealthForm';
import { AgeGroupIDs, HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 as QuestionIDs } from '../../../constants';
import { CheckboxQuestion, isChoiceSelected, RadioQuestion, Radios } from '../../controls/choices';
import { chooseAllInstruction, Heading, StepPage } from '../../controls/layout';
import { TextQuestion } from '../../controls/texts';
import { MilkSection, milkAmountTitle } from './MilkSection';

export function EatingHabits() {
  const { version, ageGroup } = useQuestionnaire();
  const isInfant = ageGroup === AgeGroupIDs.infant;
  const hasOlderChildQuestions = version === 2 && !isInfant;
  return (
    <StepPage>
      {hasOlderChildQuestions ? (
        <RadioQuestion questionID={QuestionIDs.milkQuantity} title={milkAmountTitle} />
      ) : (
        <MilkSection />
      )}
      {hasOlderChildQuestions ? <FoodGroups /> : <SolidFoodSection />}
      {version === 2 && <FeedingConcernsSection isInfant={isInfant} />}
    </StepPage>
  );
}

const solidFoodHeadings = {
  1: {
    title: 'Is your child eating solid food?',
    explanation: 'Introduce solids around 6 months when your child is ready.',
  },
  2: {
    title: 'Has your child started eating solid food yet?',
    explanation: 'Solid food can be introduced around 6 months when child shows signs of readiness.',
  },
};

function SolidFoodSection() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const { answer, setAnswer } = useHealthForm(questionIDs.isEatingSolids);
  // In version 1, requests contain the answer `null` if the user doesn't select a choice.
  useUpdateAnswerOnMount(() => {
    if (version === 1 && answer === undefined) setAnswer(null);
  });
  return (
    <>
      <RadioQuestion questionID={questionIDs.isEatingSolids} {...solidFoodHeadings[version]} />
      {answer === answerIDs.yesSolids && (
        <TextQuestion
          questionID={questionIDs.typicalFood}
          title="What food does your child normally eat?"
          placeholder="Ex. Rice, Potato, Egg, etc. "
        />
      )}
    </>
  );
}

const foodGroupQuestionIDs = [
  QuestionIDs.foodGroupsGrains,
  QuestionIDs.foodGroupsFruits,
  QuestionIDs.foodGroupsVegetables,
  QuestionIDs.foodGroupsProtein,
  QuestionIDs.foodGroupsDairy,
];

const FoodGroups = () => (
  <>
    <Heading title="Does your child eat from these food groups?" />
    {foodGroupQuestionIDs.map((questionID) => (
      <FoodGroup key={questionID} questionID={questionID} />
    ))}
  </>
);

function FoodGroup({ questionID }: { questionID: string }) {
  const { questionLabel, choices, answer, setAnswer } = useHealthForm(questionID);
  const choiceProps = {
    radioItemWrapperStyle: styles.choice,
    containerStyle: styles.choiceRow,
    contentStyle: styles.choiceLabel,
  };
  return (
    <View style={styles.group}>
      <Text xClass="Title3">{questionLabel}</Text>
      <Radios
        title={questionLabel}
        choices={choices}
        value={answer}
        onChange={setAnswer}
        getChoiceProps={() => choiceProps}
        style={styles.choices}
      />
    </View>
  );
}

function FeedingConcernsSection({ isInfant }: { isInfant: boolean }) {
  const { c4OtherFeedingConcerns, c6OtherFeedingConcerns, c5NoFeedingConcerns, c7NoFeedingConcerns } =
    HealthFormAnswerIDsV2;
  const { answer: selectedConcerns } = useHealthForm<SelectedChoice[]>(QuestionIDs.feedingConcerns);
  // The form contains only one of these choices, depending on the child's age.
  const hasOtherConcerns =
    isChoiceSelected(selectedConcerns, c4OtherFeedingConcerns) ||
    isChoiceSelected(selectedConcerns, c6OtherFeedingConcerns);
  return (
    <>
      <CheckboxQuestion
        questionID={QuestionIDs.feedingConcerns}
        title="Do you have any concerns about your child's eating habits?"
        instruction={chooseAllInstruction}
        noneID={isInfant ? c5NoFeedingConcerns : c7NoFeedingConcerns}
      />
      {hasOtherConcerns && <TextQuestion questionID={QuestionIDs.otherFeedingConcerns} />}
    </>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  choices: { flexDirection: 'row', flexWrap: 'wrap' },
  choice: { flexGrow: 1, borderWidth: 0 },
  choiceRow: { minHeight: 0, paddingHorizontal: 0, paddingVertical: 8 },
  choiceLabel: { flex: undefined, marginStart: 8 },
});
