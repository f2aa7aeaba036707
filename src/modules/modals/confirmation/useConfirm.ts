import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { PressedButton } from './constants';
import type { ConfirmationContent } from './types';

type ConfirmationResult = { questionAnswer: { value?: PressedButton } };

/**
 * Returns a function that opens a confirmation above this screen, and resolves with the button that the patient has
 * pressed. By default, the primary button is "No, continue" and the secondary button is "Yes, exit":
 *
 * `const pressedButton = await confirm({ heading: 'Leave the queue?' });`
 * `if (pressedButton === 'SECONDARY') leaveQueue();`
 */
export function useConfirm() {
  const openForResult = useNavigateForResult<ConfirmationResult>('questionAnswer');
  return async (content: ConfirmationContent) => {
    const { questionAnswer } = await openForResult('Modal__Confirmation', (currentRoute) => ({
      ...content,
      // The confirmation sets the route param `questionAnswer` on the screen in `prevState`.
      __sourceRequest: 'questionAnswer',
      prevState: { key: currentRoute.key, name: currentRoute.name },
    }));
    return questionAnswer?.value;
  };
}
