import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useBackKey } from '@/core/hooks/useBackKey';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { showError } from '@/core/snackbar/showMessage';

import { type Agreement, createDeclinedAgreements, hasRequiredAgreements } from './agreements';
import { ScreenNames } from './constants';
import type { Terms, TermsParams, TermsResult } from './types';

/** Stores which checkboxes are checked, and returns this result to the screen that opened the terms. */
export function useAgreements(terms: Terms, params: TermsParams) {
  const { dataType, prevState, __sourceRequest, extraScreenParams, showPrimary } = params;
  const navigation = useNavigation();
  const [agreements, setAgreements] = useState<Agreement[]>(() =>
    terms.agreements.map(({ optional = false }, index) => ({
      optional,
      value: params.agreements?.[index]?.value ?? true,
    })),
  );

  const returnAgreements = (returnedAgreements: Agreement[]) => {
    if (!navigation.isFocused()) return;
    const result: TermsResult = {
      ...extraScreenParams,
      dataType,
      source: ScreenNames.TermsAndConditions,
      value: returnedAgreements,
    };
    const resultParams = __sourceRequest ? { [__sourceRequest]: result } : result;
    const hasReturned = prevState?.name && returnTo(prevState as OpenRoute<object>, resultParams);
    if (!hasReturned) navigation.goBack();
  };

  const goBack = () => {
    // With `showPrimary`, the patient only agrees by pressing the button. Going back must decline, because the previous
    // screen can send an order as soon as the patient has agreed.
    returnAgreements(showPrimary ? createDeclinedAgreements() : agreements);
  };
  useBackKey(goBack);

  const submit = () => {
    if (hasRequiredAgreements(agreements)) return returnAgreements(agreements);
    showError('Accept the data privacy agreement below to continue.');
  };
  const toggleAgreement = (toggledIndex: number) =>
    setAgreements((currentAgreements) =>
      currentAgreements.map((agreement, index) =>
        index === toggledIndex ? { ...agreement, value: !agreement.value } : agreement,
      ),
    );

  return { agreements, toggleAgreement, goBack, submit };
}
