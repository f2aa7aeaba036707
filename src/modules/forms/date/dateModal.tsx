/*
 * Lets the patient choose a date in a modal. The chosen date stays in local state while the picker
 * changes it, and reaches the caller through `onSelectDate` only when the button confirms it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { DatePicker } from './DatePicker';
import { useConfirmDateButton } from './useConfirmDateButton';

type Params = { value?: string; onSelectDate: (date: string) => void };

function DateModal({ modal }: ModalContentProps<Params>) {
  const { value: initialDate, onSelectDate } = modal.params;
  const [date, setDate] = useState(initialDate);
  const confirmDate = () => {
    // The date can be empty here, because an empty text doesn't count as a future date and leaves
    // the button enabled. The modal then closes without selecting anything.
    if (date) onSelectDate(date);
    modal.close();
  };
  // If the patient presses the button while the date picker is scrolling, the button waits until it stops.
  const { scrollListeners, buttonProps } = useConfirmDateButton(date, confirmDate);
  return (
    <ModalPanel style={styles.panel}>
      <DatePicker value={date} height={165} onChange={setDate} {...scrollListeners} />
      <Button title="Set Date" {...buttonProps} />
    </ModalPanel>
  );
}

/**
 * The default label only applies if `fieldName` is `undefined`. An empty name stays empty.
 */
export const createDateModal = (fieldName = 'Date'): ModalSettings<Params> => ({
  name: 'DateModal',
  label: fieldName,
  component: DateModal,
});

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, gap: 10, minWidth: 290, maxWidth: 360 },
});
