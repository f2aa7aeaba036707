/*
 * Shows one prescription and lets the patient order all of its items or describe some of them in a
 * text field. The item holds no data of its own: its id contains the `uploadid` that finds the
 * prescription in the list shared by the form. Changes and removals build a new list from the
 * current form data and write it back as a whole. Uploaded files appear as a list row and other
 * files as a file card. If a card has an available coupon, the patient is first asked whether to
 * order other items too.
 */
import Clip from '@tabler/icons/outline/paperclip.svg';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ListSelection } from '@/components/inputs/ListSelection';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { Headings } from '@/components/text/Headings';
import { Theme } from '@/components/theme/Theme';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { logPress } from '@/core/logging/logging';
import { FileCardV3 } from '@/modules/files/card/FileCardV3';
import { FILECARD_TYPES } from '@/modules/files/kinds';
import { useWriteBeforeSubmit } from '@/modules/forms/engine/writeTextFunctions';
import type { ItemProps } from '@/modules/forms/types';
import { hasAvailableDefaultRedeemables } from '@/modules/wallet/programmeCoupons';
import { Language } from '@/texts/Language';

import { RemoveButton } from '../../components/RemoveButton';
import { FormFields } from '../definition';
import { getPrescriptions, getUploadIDFromInstance, type PartialInfo, type Prescription } from '../prescriptionList';

/**
 * Takes only the fields that change; the others in `partialInfo` keep their values.
 */
type UpdateItemSelection = (changes: Partial<PartialInfo>) => void;

/** A prescription in the order, with fields in which the patient selects the items to order. */
export function RenderItem__PrescriptionItem(props: ItemProps) {
  const { item, formData, getFormData, setValue: createSetter, targetData } = props;
  const { uploadid } = getUploadIDFromInstance(item.id);
  const isThisPrescription = (listedPrescription: Prescription) => listedPrescription.uploadid === uploadid;
  const prescription = getPrescriptions(formData).find(isThisPrescription);
  // The list may no longer contain the prescription while this item is still rendered, for example
  // right after its removal.
  if (!prescription) return null;

  const setPrescriptions = createSetter(targetData, FormFields.__internalPrescriptionsList);
  const updateItemSelection: UpdateItemSelection = (changes) => {
    // Both levels are copied instead of changed in place, so `{ partialText: 'Losartan' }` leaves
    // `isGetAll` and `toIncludeOthers` as they were.
    const applyChanges = (listedPrescription: Prescription) => ({
      ...listedPrescription,
      partialInfo: { ...listedPrescription.partialInfo, ...changes },
    });
    // Read the list again instead of using `formData` from the render. The end of editing can save
    // a text just before a press on a checkbox, and an older list would overwrite that text.
    const currentPrescriptions = getPrescriptions(getFormData());
    setPrescriptions(
      currentPrescriptions.map((listedPrescription) =>
        isThisPrescription(listedPrescription) ? applyChanges(listedPrescription) : listedPrescription,
      ),
    );
  };
  const removePrescription = () => {
    logPress('PharmacyPrescriptions_PrescriptionList_RemoveButton');
    setPrescriptions(
      getPrescriptions(getFormData()).filter((listedPrescription) => !isThisPrescription(listedPrescription)),
    );
  };

  const { isGetAll, toIncludeOthers, partialText } = prescription.partialInfo;
  // If all items are ordered, this is `false`, for which React renders nothing. The text field is
  // then unmounted and loses its draft.
  const itemsField = !isGetAll && (
    <ItemsToOrderField savedText={partialText ?? ''} updateItemSelection={updateItemSelection} />
  );
  // A press also clears the saved text. With "Losartan" saved, ticking the box stores `isGetAll:
  // true` and `partialText: null`, so the field is empty when the box is unticked again.
  const allItemsCheckbox = (
    <SystemCheckbox
      value={isGetAll}
      checkboxLabel={Language.get('txt203')}
      analyticsID="PharmacyPrescriptions_PrescriptionList_GetAllCheckbox"
      onPress={() => updateItemSelection({ isGetAll: !isGetAll, partialText: null })}
    />
  );

  // Uploaded files return here, so the coupon question below never applies to them.
  if (prescription.fileCardType === FILECARD_TYPES.uploaded) {
    return (
      <ListSelection
        icon={<Clip aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />}
        value={prescription}
        title={prescription.title}
        actionTitle={Language.get('txt185')}
        actionOnPress={removePrescription}
        containerStyle={styles.uploadedFile}
      >
        <View style={[styles.itemSelection, styles.uploadedFileContent]}>
          {itemsField}
          {allItemsCheckbox}
        </View>
      </ListSelection>
    );
  }

  // Without a coupon, the selection is shown inside the card. With one, it moves below the card
  // and appears only once `toIncludeOthers` is true.
  const hasCoupon = hasAvailableDefaultRedeemables(prescription.coupons);
  return (
    <View style={styles.receivedFile}>
      <View>
        <FileCardV3 {...prescription} viewDisabled showButtons={false} shouldAlwaysUpdate>
          {!hasCoupon && (
            <View style={styles.itemSelection}>
              {itemsField}
              {allItemsCheckbox}
            </View>
          )}
        </FileCardV3>
        <RemoveButton label="Remove prescription" onPress={removePrescription} style={styles.removeButton} />
      </View>
      {hasCoupon && <IncludeOthers isIncluded={toIncludeOthers} updateItemSelection={updateItemSelection} />}
      {hasCoupon && toIncludeOthers && (
        <View style={styles.itemSelection}>
          {allItemsCheckbox}
          {itemsField}
        </View>
      )}
    </View>
  );
}

type IncludeOthersProps = { isIncluded: boolean; updateItemSelection: UpdateItemSelection };

/** Asks whether to also order the items that the coupon does not cover. */
function IncludeOthers({ isIncluded: areOthersIncluded, updateItemSelection }: IncludeOthersProps) {
  // The answer "no" hides the fields in which the patient selects the other items, so clear these fields.
  const clearedFields = { isGetAll: false, partialText: null };
  // Any press changes the answer, even a press on the selected button.
  const toggleAnswer = () => updateItemSelection({ toIncludeOthers: !areOthersIncluded, ...clearedFields });
  // Both options are derived from one flag, so exactly one of them is selected.
  const options = [
    { title: 'yes', isSelected: areOthersIncluded },
    { title: 'no', isSelected: !areOthersIncluded },
  ];
  return (
    <>
      <Headings heading={Language.get('txt1138')} subheading={Language.get('txt1139')} />
      <View role="radiogroup" aria-label={Language.get('txt1138')} style={styles.options}>
        {options.map(({ title, isSelected }) => (
          <Button
            key={title}
            role="radio"
            aria-checked={isSelected}
            title={title}
            xClass={isSelected ? 'btn004Blue' : 'btn004Unselected'}
            onPress={toggleAnswer}
          />
        ))}
      </View>
    </>
  );
}

/**
 * `savedText` is an empty string if nothing is saved, because the caller replaces null.
 * `ItemsToOrderField` can therefore compare it directly with the typed text.
 */
type ItemsToOrderFieldProps = { savedText: string; updateItemSelection: UpdateItemSelection };

function ItemsToOrderField({ savedText, updateItemSelection }: ItemsToOrderFieldProps) {
  // `savedText` sets the text on mount only. A later change of the stored text shows up only after
  // the field has been unmounted and mounted again.
  const [text, setText] = useState(savedText);
  const fieldRef = useRef<TextFieldRef>(null);
  const trimmedText = text.trim();
  // Stores the trimmed text but leaves the field as typed: "Losartan " is saved as "Losartan", and
  // the space stays visible.
  const saveText = () => updateItemSelection({ partialText: trimmedText });
  // If the text field still has the focus when the form is submitted, `onEndEditing` hasn't saved the text yet.
  useWriteBeforeSubmit(() => {
    // Compares the trimmed text, so an added space alone causes no write before submission.
    const hasUnsavedText = trimmedText !== savedText;
    if (hasUnsavedText) saveText();
  });
  useBlurOnKeyboardHide(fieldRef);
  // The field takes the focus on mount only if it has no saved text, so a restored text does not
  // bring up the keyboard.
  return (
    <TextField
      ref={fieldRef}
      multiline
      aria-label={Language.get('txt209')}
      placeholder={Language.get('txt209')}
      value={text}
      valid={text !== ''}
      autoFocus={!savedText}
      onChangeText={setText}
      onEndEditing={saveText}
      textStyle={styles.text}
    />
  );
}

const styles = StyleSheet.create({
  uploadedFile: { marginBottom: 20 },
  uploadedFileContent: { paddingHorizontal: 15, paddingBottom: 10 },
  receivedFile: { gap: 20 },
  itemSelection: { gap: 10 },
  removeButton: { position: 'absolute', top: -8, right: -8, borderRadius: 12, backgroundColor: 'white' },
  options: { flexDirection: 'row', gap: 10 },
  text: { minHeight: 72, textAlignVertical: 'top' },
});
