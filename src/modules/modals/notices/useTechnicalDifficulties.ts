import { useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';

import type { RetryType } from './constants';
import type { IssueReporter, RetryAction, TechnicalDifficultiesParams } from './types';

// The shared modals may not import other features directly, so these functions load the code of `orders` lazily.
const retryActions: Record<keyof typeof RetryType, () => RetryAction> = {
  PartnerData: () => require('@/modules/orders/partners/retryPartnerData').retryPartnerData,
};
const issueReporters: Record<'orders', () => IssueReporter> = {
  orders: () => require('@/modules/orders/reportService').reportMedicineIssue,
};

/**
 * When a step of an order has failed, lets the patient retry that step several times, or report the problem and leave
 * the order.
 */
export function useTechnicalDifficulties(params: TechnicalDifficultiesParams) {
  const { retryType, retries: initialRetries = 3, issueDescription = '' } = params;
  const route = useRoute();
  const loadRetryAction = retryType && retryActions[retryType];
  const [remainingRetries, setRemainingRetries] = useState(loadRetryAction ? initialRetries : 0);
  const [failureReason, setFailureReason] = useState('');
  const [reportStatus, setReportStatus] = useState<'sent' | 'failed'>();

  const closeModal = () => dispatchFromRoute(route, StackActions.pop());
  /** Closes this modal and the previous screen, which shows the order. */
  const leaveOrder = () => dispatchFromRoute(route, StackActions.pop(2));

  const sendReport = (): Promise<'sent' | 'failed'> => {
    const reportIssue = issueReporters.orders();
    const reasonText = failureReason ? `: ${failureReason}` : '';
    return reportIssue({ remarks: `TD: ${retryType ?? issueDescription} ${reasonText}` }).then(
      () => 'sent',
      () => 'failed',
    );
  };
  const [submitReport, isSubmittingReport] = useAsyncAction(async () => setReportStatus(await sendReport()));
  const [reportAndLeave, isLeaving] = useAsyncAction(() => sendReport().then(leaveOrder));

  const [retry, isRetrying] = useAsyncAction(async () => {
    const retryAction = loadRetryAction?.();
    const newFailureReason = await retryAction?.();
    const hasSucceeded = newFailureReason === undefined;
    if (hasSucceeded) return closeModal();

    const newRemainingRetries = remainingRetries - 1;
    if (newRemainingRetries > 0) {
      // Open the modal again, so that the patient notices that the retry has failed.
      const newParams = { retryType, retries: newRemainingRetries };
      return dispatchFromRoute(route, StackActions.replace('Modal__TechnicalDifficulties', newParams));
    }
    setRemainingRetries(newRemainingRetries);
    setFailureReason(newFailureReason);
  });

  return {
    canRetry: remainingRetries > 0,
    retry,
    isRetrying,
    submitReport,
    isSubmittingReport,
    reportStatus,
    reportAndLeave,
    isLeaving,
    leaveOrder,
  };
}
