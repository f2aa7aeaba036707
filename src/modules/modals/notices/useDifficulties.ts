/*
 * Holds the state behind a modal for a failed task: the attempts left, the last reason for failure
 * and the outcome of a report. A retry either closes the modal, replaces it with a new one that
 * has one attempt less, or, after the last attempt, keeps it open with the reason. A report
 * includes that reason.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';

import type { RetryType } from './constants';
import type { IssueReporter, RetryAction, TechnicalDifficultiesParams } from './types';

/**
 * The outer function loads the module and returns the action, so a retry needs two calls:
 * `loadAction()` and then the call of its result.
 */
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
  // Without a task there is nothing to retry, so the count starts at 0 and `canRetry` is false,
  // whatever `retries` says.
  const [retries, setRetries] = useState(loadAction ? given : 0);
  const [error, setError] = useState('');
  const [report, setReport] = useState<'sent' | 'failed'>();

  const close = (screens: number) => dispatchFrom(route, StackActions.pop(screens));
  // Two screens: the modal and the one below it.
  const leaveFlow = () => close(2);

  // A failed request becomes the value 'failed' instead of a rejection, which is why
  // `reportAndLeave` leaves in both cases. With the reason 'x', the remarks are 'TD: PartnerData :
  // x'.
  const send = () =>
    reporters
      .orders()({ remarks: `TD: ${retryType ?? issueDescription} ${error && `: ${error}`}` })
      .then(
        () => 'sent' as const,
        () => 'failed' as const,
      );

  const [sendReport, reporting] = useAsyncAction(async () => setReport(await send()));
  const [reportAndLeave, leaving] = useAsyncAction(() => send().then(leaveFlow));
  const [retry, retrying] = useAsyncAction(async () => {
    const failure = await loadAction?.()();
    // Compares with `undefined`, because an empty text is also a failure and a check for a falsy
    // value would treat it as success.
    if (failure === undefined) return close(1);
    const left = retries - 1;
    // A new modal, so that the patient sees that something was tried.
    if (left > 0) {
      // The new modal starts with fresh state, so the count has to travel in the params: 3 becomes
      // 2, then 1. The reason isn't passed on.
      return dispatchFrom(route, StackActions.replace('Modal__TechnicalDifficulties', { retryType, retries: left }));
    }
    // At 0 the same modal stays open, so the reason set here is still available for the report.
    setRetries(left);
    setError(failure);
  });

  return { canRetry: retries > 0, report, retry, retrying, sendReport, reporting, reportAndLeave, leaving, leaveFlow };
}
