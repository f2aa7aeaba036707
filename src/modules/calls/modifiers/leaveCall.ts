import type { ConfirmationModifier } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/** Asks whether the patient wants to leave the call. */
export const leaveCall: ConfirmationModifier<'calls/LeaveCall'> = (modal) => ({
  getComponentProps: () => ({
    heading: Language.get('txt901'),
    subheading: undefined,
    primaryActionTitle: Language.get('txt643'),
    secondaryActionTitle: Language.get('txt902'),
  }),
  primaryAction: () => modal.close(),
  secondaryAction() {
    // Also close the screen of the call, which is below this modal. That ends the call.
    const screenCount = 2;
    modal.close(screenCount);
  },
});
