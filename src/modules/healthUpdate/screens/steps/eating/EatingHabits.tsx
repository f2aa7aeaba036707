import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

import { useHealthForm, useQuestionnaire, useWhenShown } from '../../../answers/useHealthForm';
import type { Ticked } from '../../../answers/wire';
import { AgeGroupIDs, HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 as IDs } from '../../../constants';
import { CheckboxQuestion, isTicked, RadioQuestion, Radios } from '../../controls/choices';
import { Heading, StepPage } from '../../controls/layout';
import { TextQuestion } from '../../controls/texts';
import { MilkSection, milkPerDay } from './MilkSection';

export function EatingHabits() {
  const { version, ageGroup } = useQuestionnaire();
  const isOlderChild = version === 2 && ageGroup !== AgeGroupIDs.infant;
  return (
    <StepPage>
      {isOlderChild ? <RadioQuestion questionID={IDs.milkQuantity} title={milkPerDay} /> : <MilkSection />}
      {isOlderChild ? <FoodGroups /> : <SolidFoodSection />}
      {version === 2 && <FeedingConcernsSection isOlderChild={isOlderChild} />}
    </StepPage>
  );
}

const solidsHeadings = {
  1: { title: 'Is your child eating solid food?', hint: 'Introduce solids around 6 months when your child is ready.' },
  2: {
    title: 'Has your child started eating solid food yet?',
    hint: 'Solid food can be introduced around 6 months when child shows signs of readiness.',
  },
};

function SolidFoodSection() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const { answer, setAnswer } = useHealthForm(questionIDs.isEatingSolids);
  useWhenShown(() => version === 1 && answer === undefined && setAnswer(null));
  return (
    <>
      <RadioQuestion questionID={questionIDs.isEatingSolids} {...solidsHeadings[version]} />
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

const foodGroups = [
  IDs.foodGroupsGrains,
  IDs.foodGroupsFruits,
  IDs.foodGroupsVegetables,
  IDs.foodGroupsProtein,
  IDs.foodGroupsDairy,
];

const FoodGroups = () => (
  <>
    <Heading title="Does your child eat from these food groups?" />
    {foodGroups.map((id) => (
      <FoodGroup key={id} questionID={id} />
    ))}
  </>
);

function FoodGroup({ questionID }: { questionID: string }) {
  const { questionLabel, choices, answer, setAnswer } = useHealthForm(questionID);
  const rowOf = () => ({
    radioItemWrapperStyle: styles.choice,
    containerStyle: styles.row,
    contentStyle: styles.label,
  });
  return (
    <View style={styles.group}>
      <Text xClass="Title3">{questionLabel}</Text>
      <Radios
        title={questionLabel}
        choices={choices}
        value={answer}
        onChange={setAnswer}
        rowOf={rowOf}
        style={styles.choices}
      />
    </View>
  );
}

function FeedingConcernsSection({ isOlderChild }: { isOlderChild: boolean }) {
  const { c4OtherFeedingConcerns, c6OtherFeedingConcerns, c5NoFeedingConcerns, c7NoFeedingConcerns } =
    HealthFormAnswerIDsV2;
  const { answer } = useHealthForm<Ticked[]>(IDs.feedingConcerns);
  return (
    <>
      <CheckboxQuestion
        questionID={IDs.feedingConcerns}
        title="Do you have any concerns about your child's eating habits?"
        asksForAll
        noneID={isOlderChild ? c7NoFeedingConcerns : c5NoFeedingConcerns}
      />
      {isTicked(answer, c4OtherFeedingConcerns, c6OtherFeedingConcerns) && (
        <TextQuestion questionID={IDs.otherFeedingConcerns} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  choices: { flexDirection: 'row', flexWrap: 'wrap' },
  choice: { flexGrow: 1, borderWidth: 0 },
  row: { minHeight: 0, paddingHorizontal: 0, paddingVertical: 8 },
  label: { flex: undefined, marginStart: 8 },
});
