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
import { useFlushOnSubmit } from '@/modules/forms/engine/pendingWrites';
import type { ItemProps } from '@/modules/forms/types';
import { hasAvailableDefaultRedeemables } from '@/modules/wallet/coupons';
import { Language } from '@/texts/Language';

import { RemoveControl } from '../../components/RemoveControl';
import { FormFields } from '../definition';
import { getPrescriptions, getUploadIDFromInstance, type PartialInfo, type Prescription } from '../prescriptionList';

type Store = (change: Partial<PartialInfo>) => void;

/** One listed prescription, and which of its items are wanted. */
export function RenderItem__PrescriptionItem({ item, formData, getFormData, setValue, targetData }: ItemProps) {
  const { uploadid } = getUploadIDFromInstance(item.id);
  const isThis = (listed: Prescription) => listed.uploadid === uploadid;
  const entry = getPrescriptions(formData).find(isThis);
  if (!entry) return null;

  const write = setValue(targetData, FormFields.__internalPrescriptionsList);
  const store: Store = (change) =>
    write(
      getPrescriptions(getFormData()).map((each) =>
        isThis(each) ? { ...each, partialInfo: { ...each.partialInfo, ...change } } : each,
      ),
    );
  const remove = () => {
    logPress('PharmacyPrescriptions_PrescriptionList_RemoveButton');
    write(getPrescriptions(getFormData()).filter((each) => !isThis(each)));
  };

  const { isGetAll, toIncludeOthers, partialText } = entry.partialInfo;
  const field = !isGetAll && <PartialText stored={partialText ?? ''} store={store} />;
  const checkbox = (
    <SystemCheckbox
      value={isGetAll}
      checkboxLabel={Language.get('txt203')}
      analyticsID="PharmacyPrescriptions_PrescriptionList_GetAllCheckbox"
      onPress={() => store({ isGetAll: !isGetAll, partialText: null })}
    />
  );

  if (entry.fileCardType === FILECARD_TYPES.uploaded) {
    return (
      <ListSelection
        icon={<Clip aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />}
        value={entry}
        title={entry.title}
        actionTitle={Language.get('txt185')}
        actionOnPress={remove}
        containerStyle={styles.upload}
      >
        <View style={[styles.choice, styles.inRow]}>
          {field}
          {checkbox}
        </View>
      </ListSelection>
    );
  }

  const hasCoupon = hasAvailableDefaultRedeemables(entry.coupons);
  return (
    <View style={styles.parts}>
      <View>
        <FileCardV3 {...entry} viewDisabled showButtons={false} shouldAlwaysUpdate>
          {!hasCoupon && (
            <View style={styles.choice}>
              {field}
              {checkbox}
            </View>
          )}
        </FileCardV3>
        <RemoveControl label="Remove prescription" onPress={remove} style={styles.corner} />
      </View>
      {hasCoupon && <IncludeOthers isIncluded={toIncludeOthers} store={store} />}
      {hasCoupon && toIncludeOthers && (
        <View style={styles.choice}>
          {checkbox}
          {field}
        </View>
      )}
    </View>
  );
}

/** Either button turns the answer round. */
const IncludeOthers = ({ isIncluded, store }: { isIncluded: boolean; store: Store }) => (
  <>
    <Headings heading={Language.get('txt1138')} subheading={Language.get('txt1139')} />
    <View role="radiogroup" aria-label={Language.get('txt1138')} style={styles.answers}>
      {[true, false].map((answer) => (
        <Button
          key={String(answer)}
          role="radio"
          aria-checked={answer === isIncluded}
          title={answer ? 'yes' : 'no'}
          xClass={answer === isIncluded ? 'btn004Blue' : 'btn004Unselected'}
          onPress={() => store({ toIncludeOthers: !isIncluded, isGetAll: false, partialText: null })}
        />
      ))}
    </View>
  </>
);

function PartialText({ stored, store }: { stored: string; store: Store }) {
  const [text, setText] = useState(stored);
  const field = useRef<TextFieldRef>(null);
  const write = () => store({ partialText: text.trim() });
  useFlushOnSubmit(() => text.trim() !== stored && write());
  useBlurOnKeyboardHide(field);
  return (
    <TextField
      ref={field}
      multiline
      aria-label={Language.get('txt209')}
      placeholder={Language.get('txt209')}
      value={text}
      valid={text !== ''}
      autoFocus={!stored}
      onChangeText={setText}
      onEndEditing={write}
      textStyle={styles.text}
    />
  );
}

const styles = StyleSheet.create({
  upload: { marginBottom: 20 },
  inRow: { paddingHorizontal: 15, paddingBottom: 10 },
  parts: { gap: 20 },
  choice: { gap: 10 },
  corner: { position: 'absolute', top: -8, right: -8, borderRadius: 12, backgroundColor: 'white' },
  answers: { flexDirection: 'row', gap: 10 },
  text: { minHeight: 72, textAlignVertical: 'top' },
});
