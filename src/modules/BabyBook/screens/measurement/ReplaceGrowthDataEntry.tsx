import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { ConfirmationPanel } from '../../components/ConfirmationPanel';

type Params = {
  /** For example "Mar 1, 2026". */
  day: string;
  /** The stored values that the new measurement replaces, such as "weight of 7 kg". */
  replacedValues: string[];
};

const ReplaceGrowthDataEntry = ({ modal: { params } }: ModalContentProps<Params>) => (
  <ConfirmationPanel
    title="Replace entry?"
    text={`${params.day} already has a ${params.replacedValues.join(' and a ')}.`}
    cancelLabel="Keep editing"
    confirmLabel="Replace"
  />
);

export const replaceEntryModal: ModalSettings<Params> = {
  name: 'Modal__ReplaceGrowthDataEntry',
  component: ReplaceGrowthDataEntry,
};
