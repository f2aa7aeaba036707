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

/** The way from the end of a short link to the record's claim, or to the record if the account holds it already. */
export function useManualLink() {
  const navigation = useNavigation();
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<Problem>();
  const [claimed, setClaimed] = useState<string>();

  const [verify, isBusy] = useAsyncAction(async () => {
    if (!code) return;
    setProblem(undefined);
    try {
      const token = await verifyManualLink(code);
      if (!navigation.isFocused()) return;
      if (hasSpecificToken(token)) setClaimed(token);
      else navigation.dispatch(StackActions.replace(AccountScreens.ClaimTokens, { token }));
    } catch (reason) {
      setProblem(getLinkProblem(reason as ManualVerificationErrorType));
    }
  });
  return { code, setCode, problem, claimed, verify, isBusy };
}
