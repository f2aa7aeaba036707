import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { PressedButton } from './constants';
import type { ConfirmationContent } from './types';

const answerParamName = 'questionAnswer';
type ConfirmationResult = { [answerParamName]: { value?: PressedButton } };

/**
 * Returns a function that opens a confirmation above this screen, and resolves with the button that the patient has
 * pressed. By default, the primary button is "No, continue" and the secondary button is "Yes, exit":
 *
 * `const pressedButton = await confirm({ heading: 'Leave the queue?' });`
 * `if (pressedButton === 'SECONDARY') leaveQueue();`
 */
export function useConfirm() {
  const openForResult = useNavigateForResult<ConfirmationResult>(answerParamName);
  return async (content: ConfirmationContent) => {
    const result = await openForResult('Modal__Confirmation', (currentRoute) => ({
      ...content,
      // The confirmation sets the pressed button as a route param of the current screen.
      __sourceRequest: answerParamName,
      prevState: { key: currentRoute.key, name: currentRoute.name },
    }));
    return result[answerParamName]?.value;
  };
}
