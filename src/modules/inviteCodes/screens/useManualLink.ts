import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { StackActions } from '@/core/navigation/StackActions';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import type { ManualVerificationErrorType } from '@/modules/queueTokens/constants';
import { verifyManualLink } from '@/modules/queueTokens/doctorLink';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { getLinkProblem } from './linkProblems';

/**
 * Finds the patient record of a short link that the patient types in manually, instead of opening the link. A patient
 * record contains a patient's data at one doctor. If the account already has the record, returns its token as
 * `existingToken`. Otherwise, opens the screen on which the patient claims the record as their own.
 */
export function useManualLink() {
  const navigation = useNavigation();
  const [typedLink, setTypedLink] = useState('');
  const [problem, setProblem] = useState<Problem>();
  const [existingToken, setExistingToken] = useState<string>();

  const [verifyLink, isVerifying] = useAsyncAction(async () => {
    if (!typedLink) return;
    setProblem(undefined);
    try {
      const token = await verifyManualLink(typedLink);
      if (!navigation.isFocused()) return;
      if (hasSpecificToken(token)) setExistingToken(token);
      else navigation.dispatch(StackActions.replace(AccountScreens.ClaimTokens, { token }));
    } catch (errorType) {
      setProblem(getLinkProblem(errorType as ManualVerificationErrorType));
    }
  });
  return { typedLink, setTypedLink, problem, existingToken, verifyLink, isVerifying };
}
