import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { PressedButton } from './constants';
import type { ConfirmationContent } from './types';

/**
 * Returns a function that opens a confirmation above this screen, and resolves with the button that the patient has
 * pressed. By default, the primary button is "No, continue" and the secondary button is "Yes, exit":
 *
 * `const pressedButton = await confirm({ heading: 'Leave the queue?' });`
 * `if (pressedButton === 'SECONDARY') leaveQueue();`
 */
export function useConfirm() {
  const openForResult = useNavigateForResult<{ questionAnswer: { value?: PressedButton } }>('questionAnswer');
  return async (content: ConfirmationContent) => {
    const { questionAnswer } = await openForResult('Modal__Confirmation', (thisRoute) => ({
      ...content,
      // The confirmation returns the answer to this screen, in the route param `questionAnswer`.
      __sourceRequest: 'questionAnswer',
      prevState: { key: thisRoute.key, name: thisRoute.name },
    }));
    return questionAnswer?.value;
  };
}
