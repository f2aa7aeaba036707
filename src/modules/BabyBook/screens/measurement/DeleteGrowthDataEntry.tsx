import type { ModalSettings } from '@/core/modalStack/types';

import { ConfirmationPanel } from '../../components/ConfirmationPanel';

/** The "Delete" button calls the `primaryAction` from the options of the modal. */
const DeleteGrowthDataEntry = () => (
  <ConfirmationPanel
    title="Delete entry?"
    text="This will permanently remove the recorded height and weight."
    cancelLabel="Keep editing"
    confirmLabel="Delete"
  />
);

export const deleteEntryModal: ModalSettings = {
  name: 'Modal__DeleteGrowthDataEntry',
  component: DeleteGrowthDataEntry,
};
