import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { offlineAdvice } from '@/core/requests/getAdvice';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  /** An empty list shows a spinner until the first retry has failed. Other lists show nothing until then. */
  isListEmpty?: boolean;
  /** For screens that also show other content. */
  isSingleLine?: boolean;
};

/** Shows that the appointments could not be loaded, after the app has retried automatically. */
export function AppointmentsError({ isListEmpty, isSingleLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  // `useDebouncedFailure` returns true after several seconds of failure. By then, the first retry has failed too.
  const hasRetryFailed = useDebouncedFailure(!!failure);
  if (!failure) return null;
  const retryProps = { onRetry, isRetrying };
  const advice = offlineAdvice(failure);
  if (isListEmpty) {
    // Shows a spinner while `hasFailed` is false.
    return (
      <LoadingOrError {...retryProps} contentName="Your appointments" hasFailed={hasRetryFailed} advice={advice} />
    );
  }
  if (!hasRetryFailed) return null;
  const contentName = 'Some of your appointments';
  if (isSingleLine) return <LoadErrorLine {...retryProps} contentName={contentName} />;
  return <LoadingOrError {...retryProps} contentName={contentName} hasFailed advice={advice} />;
}
