import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { offlineAdvice } from '@/core/requests/getAdvice';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  /**
   * Whether the screen has no appointments to show. If true, the error appears as soon as a refresh fails, not only
   * after a failed retry.
   */
  isListEmpty?: boolean;
  /** Whether to show the error in one line, for screens that also show other content. */
  isLine?: boolean;
};

export function AppointmentsError({ isListEmpty, isLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  const hasRetryFailed = useDebouncedFailure(!!failure);
  const isVisible = !!failure && (hasRetryFailed || isListEmpty);
  if (!isVisible) return null;
  const contentName = isListEmpty ? 'Your appointments' : 'Some of your appointments';
  const errorProps = { contentName, onRetry, isRetrying };
  if (isLine) return <LoadErrorLine {...errorProps} />;
  // `LoadingOrError` shows a spinner until the first retry has failed as well, and then the error.
  return <LoadingOrError {...errorProps} hasFailed={hasRetryFailed} advice={offlineAdvice(failure)} />;
}
