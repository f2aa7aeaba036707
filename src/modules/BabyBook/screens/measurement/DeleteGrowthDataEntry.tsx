import type { ModalSettings } from '@/core/modalStack/types';

import { QuestionPanel } from '../../components/QuestionPanel';

const DeleteGrowthDataEntry = () => (
  <QuestionPanel
    title="Delete entry?"
    text="This will permanently remove the recorded height and weight."
    cancel="Keep editing"
    confirm="Delete"
  />
);

export const deleteEntryModal: ModalSettings = {
  name: 'Modal__DeleteGrowthDataEntry',
  component: DeleteGrowthDataEntry,
};
