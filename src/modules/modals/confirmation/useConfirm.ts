import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { PressedButton } from './constants';
import type { ConfirmationContent } from './types';

type ReturnedParams = { questionAnswer: { value?: PressedButton } };

/**
 * Returns a function that opens a confirmation above this screen, and resolves with the button that the patient has
 * pressed. In most confirmations, the highlighted primary button means "no" and the secondary button means "yes". The
 * default titles are "No, continue" and "Yes, exit":
 *
 * `const pressedButton = await confirm({ heading: 'Leave the queue?' });`
 * `if (pressedButton === 'SECONDARY') leaveQueue();`
 */
export function useConfirm() {
  // The confirmation returns the pressed button in this route param of the current screen.
  const resultParam = 'questionAnswer';
  const openForResult = useNavigateForResult<ReturnedParams>(resultParam);
  return async (content: ConfirmationContent) => {
    const returnedParams = await openForResult('Modal__Confirmation', (currentRoute) => ({
      ...content,
      __sourceRequest: resultParam,
      prevState: { key: currentRoute.key, name: currentRoute.name },
    }));
    const pressedButton = returnedParams[resultParam]?.value;
    return pressedButton;
  };
}
