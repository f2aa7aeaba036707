import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { offlineAdvice } from '@/core/requests/getAdvice';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  isListEmpty?: boolean;
  isSingleLine?: boolean;
};

/** Shows that the appointments could not be loaded, after the app has retried automatically. */
export function AppointmentsError({ isListEmpty, isSingleLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  // True after the failure has lasted longer than the automatic retry takes.
  const hasRetryFailed = useDebouncedFailure(!!failure);
  if (!failure) return null;

  const retryProps = { onRetry, isRetrying };
  const advice = offlineAdvice(failure);
  if (isListEmpty) {
    // Shows a spinner until `hasFailed` is true.
    return (
      <LoadingOrError {...retryProps} contentName="Your appointments" hasFailed={hasRetryFailed} advice={advice} />
    );
  }
  if (!hasRetryFailed) return null;
  const contentName = 'Some of your appointments';
  if (isSingleLine) return <LoadErrorLine {...retryProps} contentName={contentName} />;
  return <LoadingOrError {...retryProps} contentName={contentName} hasFailed advice={advice} />;
}
