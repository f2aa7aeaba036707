import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { Answer } from './constants';
import type { Question } from './types';

/**
 * Asks a yes or no over this screen, and tells which button was pressed. The secondary one stands on the left:
 * `if ((await ask({ heading: 'Remove it?' })) === 'SECONDARY') remove();`
 */
export function useConfirm() {
  const ask = useNavigateForResult<{ questionAnswer: { value?: Answer } }>('questionAnswer');
  return async (question: Question) => {
    const { questionAnswer } = await ask('Modal__Confirmation', ({ key, name }) => ({
      ...question,
      __sourceRequest: 'questionAnswer',
      prevState: { key, name },
    }));
    return questionAnswer?.value;
  };
}
