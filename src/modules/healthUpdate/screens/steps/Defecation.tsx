/*
 * Shows the step about a child's bowel movements. The question about frequency always appears, the
 * one about consistency needs version 2, and the one about toilet training also needs an age group
 * other than infant. Each frequency choice can carry a help text, which is matched through the
 * position of its ID in the questionnaire's own list.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/components/text/StyledText';

import { useQuestionnaire } from '../../answers/useHealthForm';
import { AgeGroupIDs, HealthFormQuestionIDsV2 } from '../../constants';
import { RadioQuestion } from '../controls/choices';
import { StepPage } from '../controls/layout';

/** These texts have the same order as `poopFrequencies`. */
const subTexts = [
  'A common healthy pattern for many babies',
  'Can be normal if stools are soft and child is comfortable',
  "We'll want to check this is comfortable for your child",
  'May need attention to prevent constipation issues',
];

const OptionSubText = ({ text }: { text: string }) => (
  <Text xClass="Body3" style={styles.subText}>
    {text}
  </Text>
);

export function Defecation() {
  const { version, ageGroup, questionIDs, answerIDs } = useQuestionnaire();
  const getFrequencyProps = (choiceID: string) => {
    // The second ID has index 1 and gets "Can be normal if…". An unknown ID gives -1, for which
    // `subTexts` has no entry, so that choice appears without a help text. Reordering either list
    // alone would attach the texts to the wrong choices.
    const choiceIndex = answerIDs.poopFrequencies.indexOf(choiceID);
    const subText = subTexts[choiceIndex];
    return subText ? { subcomponent: <OptionSubText text={subText} /> } : undefined;
  };
  return (
    <StepPage>
      <RadioQuestion
        questionID={questionIDs.poopFrequency}
        title="How often does your child poop?"
        explanation="Bowel movements help us assess your child's digestive health and hydration"
        getChoiceProps={getFrequencyProps}
      />
      {version === 2 && (
        <RadioQuestion
          questionID={HealthFormQuestionIDsV2.poopConsistency}
          title="How would you describe your child's poop?"
        />
      )}
      {version === 2 && ageGroup !== AgeGroupIDs.infant && (
        <RadioQuestion
          questionID={HealthFormQuestionIDsV2.toiletTraining}
          title="Has your child started toilet training?"
        />
      )}
    </StepPage>
  );
}

const styles = StyleSheet.create({ subText: { paddingLeft: 32 } });
