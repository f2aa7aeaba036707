import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useBackKey } from '@/core/hooks/useBackKey';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { showError } from '@/core/snackbar/showMessage';

import { type Agreement, declined, isAgreed } from './agreements';
import { ScreenNames } from './constants';
import type { Terms, TermsAnswer, TermsParams } from './types';

/** The ticks of the screen, and the ways out that answer them. */
export function useAgreements(terms: Terms, params: TermsParams) {
  const { dataType, prevState, __sourceRequest, extraScreenParams, showPrimary } = params;
  const navigation = useNavigation();
  const [agreements, setAgreements] = useState<Agreement[]>(() =>
    terms.agreements.map(({ optional = false }, index) => ({
      optional,
      value: params.agreements?.[index]?.value ?? true,
    })),
  );

  const answer = (value: Agreement[]) => {
    if (!navigation.isFocused()) return;
    const record: TermsAnswer = { ...extraScreenParams, dataType, source: ScreenNames.TermsAndConditions, value };
    const isAnswered =
      prevState?.name &&
      returnTo(prevState as OpenRoute<object>, __sourceRequest ? { [__sourceRequest]: record } : record);
    if (!isAnswered) navigation.goBack();
  };
  // Who asks with a button sends an order on a ticked answer, and going back must never do that.
  const goBack = () => answer(showPrimary ? declined() : agreements);
  useBackKey(goBack);

  const submit = () => {
    if (isAgreed(agreements)) return answer(agreements);
    showError('Accept the data privacy agreement below to continue.');
  };
  const toggle = (place: number) =>
    setAgreements((all) => all.map((each, index) => (index === place ? { ...each, value: !each.value } : each)));

  return { agreements, toggle, goBack, submit };
}
