/*
 * Shows the step for concerns in the user's own words, with suggestions for version 2 checkups in
 * early childhood. The text is saved as the answer and the used suggestions in its `extradata`,
 * both through `updateConcerns`. Typing passes the used list on unchanged, while pressing a tag
 * extends both.
 */
import { listOf, text } from '@/core/schemas/schema';

import { useHealthForm, useQuestionnaire } from '../../answers/useHealthForm';
import { AgeGroupIDs } from '../../constants';
import { StepPage } from '../controls/layout';
import { ConcernItems, SuggestionsGroup } from '../controls/tags';
import { TextQuestion } from '../controls/texts';

const parseSuggestions = listOf(text);

export function OtherConcerns() {
  const { version, ageGroup, questionIDs, answerIDs } = useQuestionnaire();
  const { answer, extradata, setAnswer } = useHealthForm(questionIDs.specificConcerns);
  const isCheckup = useHealthForm(questionIDs.reason).answer === answerIDs.regularCheckup;
  // No saved list, or one that can't be parsed, counts as no used suggestions.
  const usedSuggestions = parseSuggestions(extradata?.fieldDisabledSuggestions) ?? [];
  // Only version 2 of the questionnaire has suggestions.
  const updateConcerns = (concerns: string, fieldDisabledSuggestions = usedSuggestions) =>
    setAnswer(concerns, version === 2 ? { fieldDisabledSuggestions } : undefined);
  function addSuggestion(suggestion: string) {
    // "Cough" and "Allergies" become "Cough. Allergies"; an empty answer becomes just the
    // suggestion. The suggestion stays used even if the user later deletes its text.
    const concerns = answer ? `${answer}. ${suggestion}` : suggestion;
    updateConcerns(concerns, [...usedSuggestions, suggestion]);
  }
  // `onChangeText` replaces the default of `TextAnswer`, which would save the text without passing
  // on the used suggestions.
  return (
    <StepPage>
      <TextQuestion
        questionID={questionIDs.specificConcerns}
        title="Do you have any other concerns you want to mention?"
        placeholder="Log any additional observations or comments here"
        onChangeText={(concerns) => updateConcerns(concerns)}
      />
      {version === 2 && ageGroup === AgeGroupIDs.earlyChildhood && isCheckup && (
        <SuggestionsGroup
          label="Suggestions:"
          items={ConcernItems}
          disabledList={usedSuggestions}
          onEvent={addSuggestion}
        />
      )}
    </StepPage>
  );
}
