import { NotLoaded, NotLoadedLine } from '@/components/widgets/notes/NotLoaded';
import { useLasting } from '@/core/reading/useLasting';
import { offlineAdvice } from '@/core/requests/adviceFor';

import { AppointmentData } from './provider/AppointmentData';

type Props = {
  /** In place of the whole list. */
  isListEmpty?: boolean;
  /** On a page that shows more than appointments. */
  isLine?: boolean;
};

/** Stands above appointments for as long as the last refresh didn't bring them all. */
export function AppointmentsNotLoaded({ isListEmpty, isLine }: Props) {
  const { failure, refreshing: isRetrying, func__ManualRefresh: onRetry } = AppointmentData.useValue();
  const hasLasted = useLasting(!!failure);
  if (!failure || !(hasLasted || isListEmpty)) return null;
  const what = isListEmpty ? 'Your appointments' : 'Some of your appointments';
  if (isLine) return <NotLoadedLine {...{ what, onRetry, isRetrying }} />;
  return <NotLoaded {...{ what, onRetry, isRetrying }} hasFailed={hasLasted} advice={offlineAdvice(failure)} />;
}
