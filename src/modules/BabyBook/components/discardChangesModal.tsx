/*
 * Defines the modal that asks before unsaved input is dropped; whoever opens it passes the
 * discarding step as `primaryAction`, which "Cancel" skips.
 */
import type { ModalSettings } from '@/core/modalStack/types';

import { ConfirmationPanel } from './ConfirmationPanel';

const DiscardChangesPanel = () => (
  <ConfirmationPanel
    title="Discard changes?"
    text="Your updates haven’t been saved yet. Are you sure you want to discard them?"
    cancelLabel="Cancel"
    confirmLabel="Discard"
  />
);

export const discardChangesModal: ModalSettings = {
  name: 'Modal_BabyBook_DiscardChanges',
  component: DiscardChangesPanel,
};
