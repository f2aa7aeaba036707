import { Language } from '@/texts/Language';

import type { Modifier } from '../types';

/** The call's screen lies under the question, and ends the call when it closes. */
export const leaveCall: Modifier = ({ close }) => ({
  heading: Language.get('txt901'),
  subheading: undefined,
  primaryActionTitle: Language.get('txt643'),
  secondaryActionTitle: Language.get('txt902'),
  primaryAction: () => close(),
  secondaryAction: () => close(2),
});
