import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { offlineAdvice } from '@/core/requests/adviceFor';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  /** Shows the error immediately, because there are no appointments to show instead. */
  isListEmpty?: boolean;
  /** The compact version, for pages that also show other content. */
  isLine?: boolean;
};

/** An error message with a retry button. Shown while some appointments could not be loaded. */
export function AppointmentsNotLoaded({ isListEmpty, isLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  const isPersistentFailure = useDebouncedFailure(!!failure);
  if (!failure || !(isPersistentFailure || isListEmpty)) return null;
  const contentName = isListEmpty ? 'Your appointments' : 'Some of your appointments';
  const props = { contentName, onRetry, isRetrying };
  if (isLine) return <LoadErrorLine {...props} />;
  return <LoadingOrError {...props} hasFailed={isPersistentFailure} advice={offlineAdvice(failure)} />;
}
