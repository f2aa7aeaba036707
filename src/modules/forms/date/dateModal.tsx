import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { DatePicker } from './DatePicker';
import { useWheelChoice } from './useWheelChoice';

type Params = { value?: string; onSet: (date: string) => void };

/** The wheel with its button. What it shows counts only once the button is pressed. */
function DateModal({ modal }: ModalContentProps<Params>) {
  const { value, onSet } = modal.params;
  const [date, setDate] = useState(value);
  const { wheel, button } = useWheelChoice(date, (chosen) => {
    if (chosen) onSet(chosen);
    modal.close();
  });
  return (
    <ModalPanel style={styles.panel}>
      <DatePicker value={date} height={165} onChange={setDate} {...wheel} />
      <Button title="Set Date" {...button} />
    </ModalPanel>
  );
}

/** Called by the name of the field that it fills. */
export const dateModal = (label = 'Date'): ModalSettings<Params> => ({
  name: 'DateModal',
  label,
  component: DateModal,
});

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, gap: 10, minWidth: 290, maxWidth: 360 },
});
