import { useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { onOwnScreen } from '@/core/navigation/onOwnScreen';
import { StackActions } from '@/core/navigation/StackActions';

import type { RetryType } from './constants';
import type { IssueReporter, RetryAction, TechnicalDifficultiesParams } from './types';

const RetryActions: Record<keyof typeof RetryType, () => RetryAction> = {
  PartnerData: () => require('@/modules/orders/partners/retryPartnerData').retryPartnerData,
};

const reporters: { orders: () => IssueReporter } = {
  orders: () => require('@/modules/orders/reportService').reportMedicineIssue,
};

/** The attempts that are left, and the report that ends them. */
export function useDifficulties({ retryType, retries: given = 3, issueDescription = '' }: TechnicalDifficultiesParams) {
  const route = useRoute();
  const loadAction = retryType && RetryActions[retryType];
  const [retries, setRetries] = useState(loadAction ? given : 0);
  const [error, setError] = useState('');
  const [report, setReport] = useState<'sent' | 'failed'>();

  const close = (screens: number) => onOwnScreen(route, StackActions.pop(screens));
  const leaveFlow = () => close(2);

  const send = () =>
    reporters
      .orders()({ remarks: `TD: ${retryType ?? issueDescription} ${error && `: ${error}`}` })
      .then(
        () => 'sent' as const,
        () => 'failed' as const,
      );

  const [sendReport, reporting] = useOnePress(async () => setReport(await send()));
  const [reportAndLeave, leaving] = useOnePress(() => send().then(leaveFlow));
  const [retry, retrying] = useOnePress(async () => {
    const failure = await loadAction?.()();
    if (failure === undefined) return close(1);
    const left = retries - 1;
    // A new modal, so that the patient sees that something was tried.
    if (left > 0) {
      return onOwnScreen(route, StackActions.replace('Modal__TechnicalDifficulties', { retryType, retries: left }));
    }
    setRetries(left);
    setError(failure);
  });

  return { canRetry: retries > 0, report, retry, retrying, sendReport, reporting, reportAndLeave, leaving, leaveFlow };
}
