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

import { RemoveButton } from '../../components/RemoveButton';
import { clearItem, emptyItem, isHalfFilled, type OtherItem } from '../otherItems';

/**
 * `lineKeys` contains a React key for each medicine. With these keys, the text fields of a medicine keep their content
 * when the patient removes another medicine.
 */
export type OtherItemsField = CustomItem<OtherItem[], { lineKeys?: number[] }>;
type Row = { key: number; otherItem: OtherItem };

const getRows = ({ value: otherItems, lineKeys }: OtherItemsField): Row[] =>
  (otherItems ?? []).map((otherItem, index) => ({ key: lineKeys?.[index] ?? index, otherItem }));

function createEmptyRow(rows: Row[]): Row {
  const highestKey = Math.max(0, ...rows.map(({ key }) => key));
  return { key: highestKey + 1, otherItem: emptyItem };
}

/** A form field for medicines without a prescription, which the patient orders by name. */
export function AddOtherItems({ item: formItem, getFormData, setValue, targetData }: ItemProps<OtherItemsField>) {
  const getCurrentRows = () => getRows(getFormData()[formItem.id] as OtherItemsField);

  /** Saves the rows in the form. If no rows are left, saves an empty row. */
  const saveRows = (newRows: Row[]) => {
    const rows = newRows.length ? newRows : [createEmptyRow(getCurrentRows())];
    const otherItems = rows.map(({ otherItem }) => otherItem);
    setValue(targetData, formItem.id)(otherItems, { lineKeys: rows.map(({ key }) => key) });
  };

  const addRow = () => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_AddMoreLink');
    const rows = getCurrentRows();
    saveRows([...rows, createEmptyRow(rows)]);
  };

  const updateRow = (updatedRow: Row) =>
    saveRows(getCurrentRows().map((row) => (row.key === updatedRow.key ? updatedRow : row)));

  const removeRow = (removedKey: number) => {
    logPress('PharmacyPrescriptions_NonPrescriptionItems_RemoveButton');
    saveRows(getCurrentRows().filter(({ key }) => key !== removedKey));
  };

  return (
    <View>
      <Headings heading={Language.get('txt089')} containerStyle={styles.heading} />
      {getRows(formItem).map(({ key, otherItem }, index) => {
        const isEmpty = !otherItem.item && !otherItem.quantity;
        const canBeRemoved = index > 0 || !isEmpty;
        return (
          <IndividualItem
            key={key}
            otherItem={otherItem}
            number={index + 1}
            updateItem={(updatedItem) => updateRow({ key, otherItem: updatedItem })}
            deleteItem={canBeRemoved ? () => removeRow(key) : undefined}
          />
        );
      })}
      <Touchable onPress={addRow} style={styles.addLink}>
        <Text xClass="Hyperlink3">{Language.get('txt118')}</Text>
      </Touchable>
    </View>
  );
}

const validator: Validator<OtherItemsField> = ({ value: otherItems }) => ({
  valid: Array.isArray(otherItems) && !otherItems.some(isHalfFilled),
});

AddOtherItems.__validator = validator;

type IndividualItemProps = {
  otherItem: OtherItem;
  number: number;
  updateItem: (otherItem: OtherItem) => void;
  deleteItem?: () => void;
};

/** The text fields for one medicine. Their texts are saved in the form on blur and before the form is submitted. */
function IndividualItem({ otherItem, number, updateItem, deleteItem }: IndividualItemProps) {
  const [typedItem, setTypedItem] = useState(otherItem);
  const trimmedItem = { item: clearItem(typedItem.item), quantity: clearItem(typedItem.quantity) };

  const saveItem = () => {
    setTypedItem(trimmedItem);
    const hasChanged = trimmedItem.item !== otherItem.item || trimmedItem.quantity !== otherItem.quantity;
    if (hasChanged) updateItem(trimmedItem);
  };
  useFlushOnSubmit(saveItem);

  const createFieldProps = (fieldName: keyof OtherItem): TextFieldProps => ({
    value: typedItem[fieldName],
    valid: !!trimmedItem[fieldName] || !isHalfFilled(trimmedItem),
    onChangeText: (text) => setTypedItem((current) => ({ ...current, [fieldName]: text })),
    onEndEditing: saveItem,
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
        {deleteItem && <RemoveButton label={`Remove medicine ${number}`} onPress={deleteItem} />}
      </View>
    </View>
  );
}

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
