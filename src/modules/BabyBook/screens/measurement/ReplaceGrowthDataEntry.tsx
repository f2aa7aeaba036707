import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { ConfirmationPanel } from '../../components/ConfirmationPanel';

type Params = {
  /** For example "Mar 1, 2026". */
  day: string;
  /** The stored values that the new measurement replaces, such as "weight of 7 kg". */
  replacedValues: string[];
};

function ReplaceGrowthDataEntry({ modal: { params } }: ModalContentProps<Params>) {
  // For example "height of 70 cm and a weight of 7 kg".
  const replacedValuesText = params.replacedValues.join(' and a ');
  return (
    <ConfirmationPanel
      title="Replace entry?"
      text={`${params.day} already has a ${replacedValuesText}.`}
      cancelLabel="Keep editing"
      confirmLabel="Replace"
    />
  );
}

export const replaceEntryModal: ModalSettings<Params> = {
  name: 'Modal__ReplaceGrowthDataEntry',
  component: ReplaceGrowthDataEntry,
};
