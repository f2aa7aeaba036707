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
  // Until the automatic retry has failed too, an empty list shows a spinner, and other lists show nothing.
  const hasRetryFailed = useDebouncedFailure(!!failure);
  if (!failure) return null;
  if (!isListEmpty && !hasRetryFailed) return null;
  const retryProps = { onRetry, isRetrying };
  const contentName = isListEmpty ? 'Your appointments' : 'Some of your appointments';
  if (isSingleLine && !isListEmpty) return <LoadErrorLine {...retryProps} contentName={contentName} />;
  const advice = offlineAdvice(failure);
  return <LoadingOrError {...retryProps} contentName={contentName} hasFailed={hasRetryFailed} advice={advice} />;
}
