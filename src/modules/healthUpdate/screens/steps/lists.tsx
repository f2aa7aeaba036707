import { objectOf, id as parseID } from '@/core/schemas/schema';

import type { TextEntry } from '../../answers/answerFormats';
import { useHealthForm, useQuestionnaire, useUpdateAnswerOnMount } from '../../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../../constants';
import { type Choices, Radios } from '../controls/choices';
import { createEntry, FieldTextGroup } from '../controls/FieldTextGroup';
import { Heading, StepPage } from '../controls/layout';
import { AllergenItems, MedicationItems, MedicationItems2 } from '../controls/tags';

type ListLabels = {
  title: string;
  entryName: string;
  addEntryText: string;
  tags: { label: string; items: string[] };
};

type AnswerProps = {
  choices: Choices;
  selectedID?: string | null;
  isYesSelected: boolean;
  selectChoice: (choiceID: string | null) => void;
  entries: TextEntry[];
  setEntries: (entries: TextEntry[]) => void;
};

function ListStep({ labels, ...answerProps }: AnswerProps & { labels: ListLabels }) {
  const { title, ...fieldLabels } = labels;
  const { choices, selectedID, isYesSelected, selectChoice, entries, setEntries } = answerProps;
  return (
    <StepPage>
      <Heading title={title} />
      <Radios title={title} choices={choices} value={selectedID} onChange={selectChoice} />
      {isYesSelected && (
        <>
          <Heading title="Please Specify:" />
          <FieldTextGroup {...fieldLabels} entries={entries} onChange={setEntries} />
        </>
      )}
    </StepPage>
  );
}

type YesNoSettings = {
  /** The name of the field in `extradata` that contains the selected choice ("Yes" or "No"). */
  yesNoKey: string;
  yesID: string;
  noID: string;
};

const parseChoiceObject = objectOf({ id: parseID });

/**
 * Adds a yes/no question above a list, because the fetched form only contains the list. The selected choice is saved in
 * the `extradata` of the list's answer.
 */
function useListWithYesNo(questionID: string, { yesNoKey, yesID, noID }: YesNoSettings): AnswerProps {
  const { version, clearedEntries } = useQuestionnaire();
  const { answer, extradata, setAnswer } = useHealthForm<TextEntry[]>(questionID);
  const entries = answer ?? [];
  const savedChoice = extradata?.[yesNoKey];
  const savedChoiceID = parseChoiceObject(savedChoice)?.id ?? parseID(savedChoice);
  // If the list has an entry, the answer must be "Yes", even if no choice was saved.
  const selectedID = entries[0]?.textValue ? yesID : savedChoiceID;
  const isYesSelected = selectedID === yesID;
  const saveAnswer = (newEntries: TextEntry[], choiceID: string | null) =>
    setAnswer(newEntries, { [yesNoKey]: version === 1 ? { id: choiceID } : choiceID });

  function selectChoice(choiceID: string | null) {
    // In version 1 of the questionnaire, the choice can't be deselected.
    if (!choiceID && version === 1) return;
    // Keep the entries, in case the user selects "Yes" again.
    if (isYesSelected) clearedEntries.set(questionID, entries);
    const restoredEntries = choiceID === yesID ? clearedEntries.get(questionID) : undefined;
    const listWithEmptyEntry = [createEntry()];
    saveAnswer(restoredEntries ?? listWithEmptyEntry, choiceID);
  }

  return {
    choices: [
      { choice_id: yesID, choice_label: 'Yes' },
      { choice_id: noID, choice_label: 'No' },
    ],
    selectedID,
    isYesSelected,
    selectChoice,
    entries,
    setEntries: (newEntries) => saveAnswer(newEntries, yesID),
  };
}

const allergyLabels: ListLabels = {
  title: 'Does your child have allergies?',
  entryName: 'Allergy',
  addEntryText: '+ Add Allergies/Allergens',
  tags: { label: 'Select from Common Allergies/Allergens', items: AllergenItems },
};

function AllergiesV1() {
  const { questionIDs } = useQuestionnaire();
  const yesNoSettings = { yesNoKey: 'fieldHaveAllergies', yesID: 'yes', noID: 'no' };
  const answerProps = useListWithYesNo(questionIDs.allergies, yesNoSettings);
  return <ListStep labels={allergyLabels} {...answerProps} />;
}

function AllergiesV2() {
  const yesID = HealthFormAnswerIDsV2.c1YesAllergies;
  const choiceQuestion = useHealthForm(HealthFormQuestionIDsV2.hasAllergies);
  const listQuestion = useHealthForm<TextEntry[]>(HealthFormQuestionIDsV2.allergies);
  const entries = listQuestion.answer ?? [];
  // Some allergies were saved without the answer "Yes" to the question above them.
  const isYesMissing = choiceQuestion.answer === undefined && entries.length > 0;
  useUpdateAnswerOnMount(() => {
    if (isYesMissing) choiceQuestion.setAnswer(yesID);
  });
  // `setAnswer` does nothing in a completed questionnaire, so also add the missing "Yes" here.
  const selectedID = isYesMissing ? yesID : choiceQuestion.answer;
  return (
    <ListStep
      labels={allergyLabels}
      choices={choiceQuestion.choices}
      selectedID={selectedID}
      isYesSelected={selectedID === yesID}
      selectChoice={choiceQuestion.setAnswer}
      entries={entries}
      setEntries={listQuestion.setAnswer}
    />
  );
}

export function Allergies() {
  const { version } = useQuestionnaire();
  return version === 1 ? <AllergiesV1 /> : <AllergiesV2 />;
}

export function Medication() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const isCheckup = useHealthForm(questionIDs.reason).answer === answerIDs.regularCheckup;
  const yesNoKey = version === 1 ? 'fieldMedication' : 'fieldMedications';
  // The fetched form has no ids for this "Yes" and "No", so the app uses its own.
  const yesNoSettings = { yesNoKey, yesID: 'id_option_yes', noID: 'id_option_no' };
  const answerProps = useListWithYesNo(questionIDs.medications, yesNoSettings);
  const labels: ListLabels = {
    title: 'Is your child currently taking any medications or supplements?',
    entryName: 'Medication',
    addEntryText: '+ Add Medication',
    tags: { label: 'Select from Common Medication', items: isCheckup ? MedicationItems2 : MedicationItems },
  };
  return <ListStep labels={labels} {...answerProps} />;
}
