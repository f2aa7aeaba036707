/*
 * Edits a list of short texts with one text box per entry, a button for another entry and tags
 * that add a suggested text. The list is controlled: each change builds a new array, goes out
 * through `onChange` and is expected back as `entries`. Entries are found by their id, which is
 * also the React key of their row. An empty list gets one blank entry on mount, so that there is a
 * box to type in.
 */
import ClearIcon from '@tabler/icons/outline/circle-x.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { getMarkColor } from '@/modules/forms/fieldKit/optionStyles';

import type { TextEntry } from '../../answers/answerFormats';
import { useQuestionnaire, useUpdateAnswerOnMount } from '../../answers/useHealthForm';
import { Tag, TagGroup } from './tags';
import { TextBox } from './texts';

type EntryOptions = { textValue?: string; existingEntries?: TextEntry[] };

/** The id is the current time, but always higher than the existing ids. */
export const createEntry = ({ textValue = '', existingEntries = [] }: EntryOptions = {}): TextEntry => ({
  id: Math.max(Date.now(), ...existingEntries.map(({ id }) => id + 1)),
  textValue,
});

type Props = {
  /** The name of an entry for screen readers, such as "Allergy". */
  entryName: string;
  addEntryText: string;
  /** Suggestions below the list. */
  tags: { label: string; items: string[] };
  entries: TextEntry[];
  /**
   * Receives the complete new list, not just the changed entry.
   */
  onChange: (entries: TextEntry[]) => void;
};

export function FieldTextGroup({ entryName, addEntryText, tags, entries, onChange }: Props) {
  const { disabled } = useQuestionnaire();

  // Fills the first blank entry, if there is one, instead of appending, so repeated presses don't
  // pile up blank rows: "Milk" and "" become "Milk" and "Egg" after the Egg tag. The replacement
  // has a new id and therefore a newly mounted text box, which can take the focus again. The
  // buttons call this through arrow functions, so that no event object can arrive as `textValue`.
  function addEntry(textValue?: string) {
    const newEntry = createEntry({ textValue, existingEntries: entries });
    const emptyEntry = entries.find((entry) => !entry.textValue.trim());
    if (emptyEntry) onChange(entries.map((entry) => (entry === emptyEntry ? newEntry : entry)));
    else onChange([...entries, newEntry]);
  }
  // Keeps the id, because a new one would remount the text box during typing.
  function updateEntry(id: number, textValue: string) {
    onChange(entries.map((entry) => (entry.id === id ? { id, textValue } : entry)));
  }
  // The last remaining entry is emptied rather than removed, since a blank entry is only supplied
  // on mount.
  function clearEntry(id: number) {
    if (entries.length > 1) onChange(entries.filter((entry) => entry.id !== id));
    else updateEntry(id, '');
  }
  useUpdateAnswerOnMount(() => {
    if (!entries.length) addEntry();
  });

  return (
    <View style={styles.list}>
      {entries.map(({ id, textValue }, index) => (
        <View key={id} style={styles.row}>
          <View style={styles.textField}>
            <TextBox
              aria-label={`${entryName} ${index + 1}`}
              value={textValue}
              // Focus an entry that the user has just added.
              autoFocus={index > 0 && !textValue && !disabled}
              onChangeText={(newText) => updateEntry(id, newText)}
              onSubmitEditing={() => addEntry()}
            />
          </View>
          {(entries.length > 1 || !!textValue) && (
            <Touchable
              aria-label={`Clear ${entryName} ${index + 1}`}
              disabled={disabled}
              onPress={() => clearEntry(id)}
              style={styles.clearButton}
            >
              <ClearIcon width={20} height={20} color={getMarkColor({ disabled })} />
            </Touchable>
          )}
        </View>
      ))}
      <Tag title={addEntryText} onPress={() => addEntry()} />
      <TagGroup {...tags} disabledList={entries.map(({ textValue }) => textValue)} onEvent={addEntry} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center' },
  textField: { flex: 1 },
  clearButton: { padding: 10, marginRight: -10 },
});
