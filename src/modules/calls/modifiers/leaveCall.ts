import type { ConfirmationSettingsFactory } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

export const leaveCallConfirmation: ConfirmationSettingsFactory<'calls/LeaveCall'> = (modal) => ({
  getComponentProps() {
    const question = Language.get('txt901');
    const stayTitle = Language.get('txt643');
    const leaveTitle = Language.get('txt902');
    return {
      heading: question,
      subheading: undefined,
      primaryActionTitle: stayTitle,
      secondaryActionTitle: leaveTitle,
    };
  },
  primaryAction: () => modal.close(),
  secondaryAction() {
    // Close this modal and the screen of the call, which ends the call.
    const screenCount = 2;
    modal.close(screenCount);
  },
});
