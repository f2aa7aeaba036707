import ClearIcon from '@tabler/icons/outline/circle-x.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { getMarkColor } from '@/modules/forms/fieldKit/optionLook';

import { useQuestionnaire, useWhenShown } from '../../answers/useHealthForm';
import type { TextEntry } from '../../answers/wire';
import { Tag, TagGroup } from './tags';
import { TextBox } from './texts';

/** Two entries of one millisecond still get an id each. */
export const newEntry = (textValue = '', others: TextEntry[] = []): TextEntry => ({
  id: Math.max(Date.now(), ...others.map(({ id }) => id + 1)),
  textValue,
});

type Props = {
  /** What a screen reader calls a row. */
  entryName: string;
  addEntryText: string;
  tags: { label: string; items: string[] };
  entries: TextEntry[];
  onChange: (entries: TextEntry[]) => void;
};

/** A list of texts, typed or picked from common ones. It keeps at least one row. */
export function FieldTextGroup({ entryName, addEntryText, tags, entries, onChange }: Props) {
  const { disabled } = useQuestionnaire();
  function add(text?: string) {
    const entry = newEntry(text, entries);
    const blank = entries.find(({ textValue }) => !textValue.trim());
    onChange(blank ? entries.map((held) => (held === blank ? entry : held)) : [...entries, entry]);
  }
  const edit = (id: number, textValue: string) =>
    onChange(entries.map((held) => (held.id === id ? { id, textValue } : held)));
  const clear = (id: number) =>
    entries.length > 1 ? onChange(entries.filter((held) => held.id !== id)) : edit(id, '');
  useWhenShown(() => entries.length || add());

  return (
    <View style={styles.list}>
      {entries.map(({ id, textValue }, index) => (
        <View key={id} style={styles.row}>
          <View style={styles.text}>
            <TextBox
              aria-label={`${entryName} ${index + 1}`}
              value={textValue}
              autoFocus={index > 0 && !textValue && !disabled}
              onChangeText={(text) => edit(id, text)}
              onSubmitEditing={() => add()}
            />
          </View>
          {(entries.length > 1 || !!textValue) && (
            <Touchable
              aria-label={`Clear ${entryName} ${index + 1}`}
              disabled={disabled}
              onPress={() => clear(id)}
              style={styles.clear}
            >
              <ClearIcon width={20} height={20} color={getMarkColor({ disabled })} />
            </Touchable>
          )}
        </View>
      ))}
      <Tag title={addEntryText} onPress={() => add()} />
      <TagGroup {...tags} disabledList={entries.map(({ textValue }) => textValue)} onEvent={add} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1 },
  clear: { padding: 10, marginRight: -10 },
});
