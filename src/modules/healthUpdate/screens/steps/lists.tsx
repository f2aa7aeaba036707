import { id, objectOf } from '@/core/schemas/schema';

import { useHealthForm, useQuestionnaire, useWhenShown } from '../../answers/useHealthForm';
import type { TextEntry } from '../../answers/wire';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../../constants';
import { type Choices, Radios } from '../controls/choices';
import { FieldTextGroup, newEntry } from '../controls/FieldTextGroup';
import { Heading, StepPage } from '../controls/layout';
import { AllergenItems, MedicationItems, MedicationItems2 } from '../controls/tags';

type Words = { title: string; entryName: string; addEntryText: string; tags: { label: string; items: string[] } };

type Binding = {
  choices: Choices;
  choice?: string | null;
  isYes: boolean;
  choose: (choice: string | null) => void;
  entries: TextEntry[];
  setEntries: (entries: TextEntry[]) => void;
};

/** Yes or no, and after a yes the list. */
const ListStep = ({ words: { title, ...list }, binding }: { words: Words; binding: Binding }) => (
  <StepPage>
    <Heading title={title} />
    <Radios title={title} choices={binding.choices} value={binding.choice} onChange={binding.choose} />
    {binding.isYes && (
      <>
        <Heading title="Please Specify:" />
        <FieldTextGroup {...list} entries={binding.entries} onChange={binding.setEntries} />
      </>
    )}
  </StepPage>
);

type Companion = { field: string; yes: string; no: string };

/** For a yes or no that is no question of its own: it is saved with the list, in version 1 as `{ id }`. */
function useCompanion(questionID: string, { field, yes, no }: Companion): Binding {
  const { version, putAside } = useQuestionnaire();
  const { answer, extradata, setAnswer } = useHealthForm<TextEntry[]>(questionID);
  const entries = answer ?? [];
  const saved = objectOf({ id })(extradata?.[field])?.id ?? id(extradata?.[field]);
  const choice = entries[0]?.textValue ? yes : saved;
  const write = (list: TextEntry[], chosen: string | null) =>
    setAnswer(list, { [field]: version === 1 ? { id: chosen } : chosen });
  return {
    choices: [
      { choice_id: yes, choice_label: 'Yes' },
      { choice_id: no, choice_label: 'No' },
    ],
    choice,
    isYes: choice === yes,
    choose(chosen) {
      if (!chosen && version === 1) return;
      if (choice === yes) putAside.set(questionID, entries);
      write((chosen === yes && putAside.get(questionID)) || [newEntry()], chosen);
    },
    entries,
    setEntries: (list) => write(list, yes),
  };
}

const allergyWords: Words = {
  title: 'Does your child have allergies?',
  entryName: 'Allergy',
  addEntryText: '+ Add Allergies/Allergens',
  tags: { label: 'Select from Common Allergies/Allergens', items: AllergenItems },
};

function AllergiesV1() {
  const binding = useCompanion(useQuestionnaire().questionIDs.allergies, {
    field: 'fieldHaveAllergies',
    yes: 'yes',
    no: 'no',
  });
  return <ListStep words={allergyWords} binding={binding} />;
}

function AllergiesV2() {
  const { choices, answer: choice, setAnswer: choose } = useHealthForm(HealthFormQuestionIDsV2.hasAllergies);
  const list = useHealthForm<TextEntry[]>(HealthFormQuestionIDsV2.allergies);
  const entries = list.answer ?? [];
  const yes = HealthFormAnswerIDsV2.c1YesAllergies;
  const shown = choice === undefined && entries.length ? yes : choice;
  useWhenShown(() => shown !== choice && choose(yes));
  const binding = { choices, choice: shown, isYes: shown === yes, choose, entries, setEntries: list.setAnswer };
  return <ListStep words={allergyWords} binding={binding} />;
}

export const Allergies = () => (useQuestionnaire().version === 1 ? <AllergiesV1 /> : <AllergiesV2 />);

export function Medication() {
  const { version, questionIDs, answerIDs } = useQuestionnaire();
  const isCheckup = useHealthForm(questionIDs.reason).answer === answerIDs.regularCheckup;
  const field = version === 1 ? 'fieldMedication' : 'fieldMedications';
  const binding = useCompanion(questionIDs.medications, { field, yes: 'id_option_yes', no: 'id_option_no' });
  const words = {
    title: 'Is your child currently taking any medications or supplements?',
    entryName: 'Medication',
    addEntryText: '+ Add Medication',
    tags: { label: 'Select from Common Medication', items: isCheckup ? MedicationItems2 : MedicationItems },
  };
  return <ListStep words={words} binding={binding} />;
}
