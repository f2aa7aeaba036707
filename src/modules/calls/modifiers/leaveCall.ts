import type { ConfirmationModifier } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/** The call's screen lies under the question, and ends the call when it closes. */
export const leaveCall: ConfirmationModifier<'calls/LeaveCall'> = (host) => ({
  getComponentProps: () => ({
    heading: Language.get('txt901'),
    subheading: undefined,
    primaryActionTitle: Language.get('txt643'),
    secondaryActionTitle: Language.get('txt902'),
  }),
  primaryAction: () => host.close(),
  secondaryAction: () => host.close(2),
});
