import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { offlineAdvice } from '@/core/requests/getAdvice';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  /** Whether the screen has no appointments to show. */
  isListEmpty?: boolean;
  /** Whether to show the error in one line, for screens that also show other content. */
  isSingleLine?: boolean;
};

/**
 * Shows that the appointments could not be loaded. The app first retries automatically. Meanwhile, an empty list shows
 * a spinner, and other lists show nothing.
 */
export function AppointmentsError({ isListEmpty, isSingleLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  // `useDebouncedFailure` returns true after several seconds of failure. By then, the first retry has failed too.
  const hasRetryFailed = useDebouncedFailure(!!failure);
  if (!failure) return null;
  if (!hasRetryFailed && !isListEmpty) return null;
  const contentName = isListEmpty ? 'Your appointments' : 'Some of your appointments';
  const errorProps = { contentName, onRetry, isRetrying };
  if (isSingleLine) return <LoadErrorLine {...errorProps} />;
  // `LoadingOrError` shows a spinner while `hasFailed` is false.
  return <LoadingOrError {...errorProps} hasFailed={hasRetryFailed} advice={offlineAdvice(failure)} />;
}
