import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { TextField, type TextFieldProps, type TextFieldRef } from '@/components/inputs/TextField';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { logPress } from '@/core/logging/logging';
import { useFlushOnSubmit } from '@/modules/forms/engine/pendingWrites';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, Validator } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { RemoveControl } from '../../components/RemoveControl';
import { clearItem, emptyItem, isHalfFilled, type OtherItem } from '../otherItems';

/** The keys keep what is being typed with its line when another one is removed. */
export type OtherItemsField = CustomItem<OtherItem[], { lineKeys?: number[] }>;
type Row = { key: number; line: OtherItem };

const rowsOf = ({ value, lineKeys }: OtherItemsField): Row[] =>
  (value ?? []).map((line, place) => ({ key: lineKeys?.[place] ?? place, line }));

/** Medicines that need no prescription. */
export function AddOtherItems({ item, getFormData, setValue, targetData }: ItemProps<OtherItemsField>) {
  function change(edit: (rows: Row[], blank: Row) => Row[]) {
    const before = rowsOf(getFormData()[item.id] as OtherItemsField);
    const blank = { key: Math.max(0, ...before.map(({ key }) => key)) + 1, line: emptyItem };
    const edited = edit(before, blank);
    const rows = edited.length ? edited : [blank];
    setValue(targetData, item.id)(
      rows.map(({ line }) => line),
      { lineKeys: rows.map(({ key }) => key) },
    );
  }
  const add = () => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_AddMoreLink');
    change((rows, blank) => [...rows, blank]);
  };
  const remove = (key: number) => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_RemoveButton');
    change((rows) => rows.filter((row) => row.key !== key));
  };

  return (
    <View>
      <Headings heading={Language.get('txt089')} containerStyle={styles.heading} />
      {rowsOf(item).map(({ key, line }, place) => (
        <IndividualItem
          key={key}
          line={line}
          number={place + 1}
          updateItem={(typed) => change((rows) => rows.map((row) => (row.key === key ? { key, line: typed } : row)))}
          deleteItem={place || line.item || line.quantity ? () => remove(key) : undefined}
        />
      ))}
      <Touchable onPress={add} style={styles.more}>
        <Text xClass="Hyperlink3">{Language.get('txt118')}</Text>
      </Touchable>
    </View>
  );
}

const validator: Validator<OtherItemsField> = ({ value }) => ({
  valid: Array.isArray(value) && !value.some(isHalfFilled),
});

AddOtherItems.__validator = validator;

type LineProps = { line: OtherItem; number: number; updateItem: (line: OtherItem) => void; deleteItem?: () => void };

function IndividualItem({ line, number, updateItem, deleteItem }: LineProps) {
  const [typed, setTyped] = useState(line);
  const trimmed = { item: clearItem(typed.item), quantity: clearItem(typed.quantity) };
  function write() {
    setTyped(trimmed);
    if (trimmed.item !== line.item || trimmed.quantity !== line.quantity) updateItem(trimmed);
  }
  useFlushOnSubmit(write);

  const fieldFor = (name: keyof OtherItem): TextFieldProps => ({
    value: typed[name],
    valid: !!trimmed[name] || !isHalfFilled(trimmed),
    onChangeText: (text) => setTyped((held) => ({ ...held, [name]: text })),
    onEndEditing: write,
  });
  return (
    <View style={styles.line}>
      <Column {...fieldFor('item')} aria-label={`Medicine ${number}`} placeholder="ex. Paracetamol" minWidth={130} />
      <Column {...fieldFor('quantity')} aria-label={`Quantity ${number}`} placeholder="10 tablets" />
      <View style={styles.remove}>
        {deleteItem && <RemoveControl label={`Remove medicine ${number}`} onPress={deleteItem} />}
      </View>
    </View>
  );
}

function Column({ minWidth, ...props }: TextFieldProps & { minWidth?: number }) {
  const field = useRef<TextFieldRef>(null);
  useBlurOnKeyboardHide(field);
  return (
    <View style={[styles.column, { minWidth }]}>
      <TextField {...props} ref={field} style={styles.field} />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { marginBottom: 20 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10 },
  column: { flex: 1 },
  field: { minWidth: 0 },
  remove: { width: 24 },
  more: { alignSelf: 'flex-start', marginTop: 10 },
});
