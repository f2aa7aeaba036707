import type { ModalSettings } from '@/core/modalStack/types';

import { QuestionPanel } from './QuestionPanel';

const RestoreItemsModal = () => (
  <QuestionPanel
    title="Discard changes?"
    text="Your updates haven’t been saved yet. Are you sure you want to discard them?"
    cancel="Cancel"
    confirm="Discard"
  />
);

/** Takes the option `primaryAction`: the step that abandons the input. */
export const discardChangesModal: ModalSettings = {
  name: 'Modal_BabyBook_DiscardChanges',
  component: RestoreItemsModal,
};
