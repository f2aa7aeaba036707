/*
 * Lets the patient type a list of medicines with quantities, one row for each medicine. The form
 * stores the medicines as the field's value and the row keys in a parallel array, `lineKeys`.
 * `AddOtherItems` turns both into rows, and adding, changing or removing a row goes through
 * `saveRows`, which writes both arrays back. `IndividualItem` keeps the text being typed in its
 * own state and hands it up when editing ends or just before the form is submitted. The validator
 * looks at the stored list, not at these drafts.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { TextField, type TextFieldProps, type TextFieldRef } from '@/components/inputs/TextField';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { logPress } from '@/core/logging/logging';
import { useWriteBeforeSubmit } from '@/modules/forms/engine/writeTextFunctions';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, Validator } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { RemoveButton } from '../../components/RemoveButton';
import { emptyMedicine, isHalfFilled, type TypedMedicine, clearItem as trimText } from '../otherItems';

/**
 * `lineKeys` contains a React key for each medicine, so that text fields keep their content when a medicine is removed.
 */
export type TypedMedicinesField = CustomItem<TypedMedicine[], { lineKeys?: number[] }>;
type Row = { key: number; typedMedicine: TypedMedicine };

/**
 * Matches medicines and keys by index. A list without `lineKeys` uses the index itself, so three
 * medicines get the keys 0, 1 and 2. An unset value gives no rows.
 */
const getRows = ({ value: typedMedicines, lineKeys }: TypedMedicinesField): Row[] =>
  (typedMedicines ?? []).map((typedMedicine, index) => ({ key: lineKeys?.[index] ?? index, typedMedicine }));

function createEmptyRow(rows: Row[]): Row {
  // A new key is one above the highest key in use, so it cannot equal the key of another row: 0
  // and 2 give 3. The extra 0 keeps `Math.max` from returning -Infinity for an empty list, which
  // therefore gets the key 1.
  const highestKey = Math.max(0, ...rows.map(({ key }) => key));
  return { key: highestKey + 1, typedMedicine: emptyMedicine };
}

/** A form field for medicines without a prescription, which the patient orders by name. */
export function AddOtherItems(props: ItemProps<TypedMedicinesField>) {
  const { item: formItem, getFormData, setValue: createSetter, targetData } = props;
  // Event handlers call this so that a change is applied to the form data of that moment, not to
  // the rows of the last render.
  const getCurrentRows = () => getRows(getFormData()[formItem.id] as TypedMedicinesField);

  const saveRows = (newRows: Row[]) => {
    // Removing the last row leaves one empty row. Its key is derived from the rows still stored in
    // the form, so if the removed row had key 0, the new one gets 1. With the same key, React
    // would keep the old component and its draft text.
    const rows = newRows.length ? newRows : [createEmptyRow(getCurrentRows())];
    const typedMedicines = rows.map(({ typedMedicine }) => typedMedicine);
    const lineKeys = rows.map(({ key }) => key);
    const setTypedMedicines = createSetter(targetData, formItem.id);
    // Write both arrays in one call, because `getRows` relies on equal positions in them.
    setTypedMedicines(typedMedicines, { lineKeys });
  };

  const addRow = () => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_AddMoreLink');
    const rows = getCurrentRows();
    saveRows([...rows, createEmptyRow(rows)]);
  };

  // Finds the row by key, since its index may have changed. If no row has the key any more, the
  // list keeps its content.
  const updateRow = (updatedRow: Row) =>
    saveRows(getCurrentRows().map((row) => (row.key === updatedRow.key ? updatedRow : row)));

  const removeRow = (removedKey: number) => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_RemoveButton');
    saveRows(getCurrentRows().filter(({ key }) => key !== removedKey));
  };

  return (
    <View>
      <Headings heading={Language.get('txt089')} containerStyle={styles.heading} />
      {getRows(formItem).map(({ key, typedMedicine }, index) => {
        const isEmpty = !typedMedicine.item && !typedMedicine.quantity;
        // An empty first row has no remove button, while later rows have one even when empty. The
        // check uses the stored medicine, so text that is still being typed does not count yet.
        const canBeRemoved = index > 0 || !isEmpty;
        return (
          <IndividualItem
            key={key}
            typedMedicine={typedMedicine}
            number={index + 1}
            updateMedicine={(updatedMedicine) => updateRow({ key, typedMedicine: updatedMedicine })}
            deleteMedicine={canBeRemoved ? () => removeRow(key) : undefined}
          />
        );
      })}
      <Touchable onPress={addRow} style={styles.addLink}>
        <Text xClass="Hyperlink3">{Language.get('txt118')}</Text>
      </Touchable>
    </View>
  );
}

/**
 * An unset value is invalid because it is not an array, whereas an empty array passes because
 * `some` finds nothing in it.
 */
const validator: Validator<TypedMedicinesField> = ({ value: typedMedicines }) => ({
  valid: Array.isArray(typedMedicines) && !typedMedicines.some(isHalfFilled),
});

AddOtherItems.__validator = validator;

type IndividualItemProps = {
  typedMedicine: TypedMedicine;
  number: number;
  updateMedicine: (typedMedicine: TypedMedicine) => void;
  deleteMedicine?: () => void;
};

function IndividualItem({ typedMedicine, number, updateMedicine, deleteMedicine }: IndividualItemProps) {
  // `useState` uses `typedMedicine` for the first render only. Later changes of the stored
  // medicine do not reach the draft, so a row must keep its key for as long as it shows the same
  // medicine.
  const [draftMedicine, setDraftMedicine] = useState(typedMedicine);
  const trimmedMedicine = { item: trimText(draftMedicine.item), quantity: trimText(draftMedicine.quantity) };

  const saveMedicine = () => {
    setDraftMedicine(trimmedMedicine);
    const hasChanged =
      trimmedMedicine.item !== typedMedicine.item || trimmedMedicine.quantity !== typedMedicine.quantity;
    // Leaving a field without a change does not write to the form.
    if (hasChanged) updateMedicine(trimmedMedicine);
  };
  // A field that still has the focus at submission has not run `onEndEditing`, so its draft is
  // saved here.
  useWriteBeforeSubmit(saveMedicine);

  // Marks only the missing half of a medicine: with the item "Zinc" and no quantity, the quantity
  // field is invalid and the item field stays valid.
  const createFieldProps = (fieldName: keyof TypedMedicine): TextFieldProps => ({
    value: draftMedicine[fieldName],
    valid: !!trimmedMedicine[fieldName] || !isHalfFilled(trimmedMedicine),
    // The updater function receives the latest draft, so the text of the other field is not lost.
    onChangeText: (text) => setDraftMedicine((current) => ({ ...current, [fieldName]: text })),
    onEndEditing: saveMedicine,
  });
  return (
    <View style={styles.row}>
      <ItemTextField
        {...createFieldProps('item')}
        aria-label={`Medicine ${number}`}
        placeholder="ex. Paracetamol"
        minWidth={130}
      />
      <ItemTextField {...createFieldProps('quantity')} aria-label={`Quantity ${number}`} placeholder="10 tablets" />
      <View style={styles.removeButton}>
        {deleteMedicine && <RemoveButton label={`Remove medicine ${number}`} onPress={deleteMedicine} />}
      </View>
    </View>
  );
}

/**
 * This is a separate component because each field in a row needs its own ref and its own call of
 * the keyboard hook.
 */
function ItemTextField({ minWidth, ...fieldProps }: TextFieldProps & { minWidth?: number }) {
  const fieldRef = useRef<TextFieldRef>(null);
  useBlurOnKeyboardHide(fieldRef);
  return (
    <View style={[styles.column, { minWidth }]}>
      <TextField {...fieldProps} ref={fieldRef} style={styles.field} />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { marginBottom: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10 },
  column: { flex: 1 },
  field: { minWidth: 0 },
  removeButton: { width: 24 },
  addLink: { alignSelf: 'flex-start', marginTop: 10 },
});
