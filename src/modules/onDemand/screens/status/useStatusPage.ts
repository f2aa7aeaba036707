import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { StackActions } from '@/core/navigation/StackActions';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { hideMessage, showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useOnCallConnected } from '@/modules/calls/useOnCallConnected';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { Language } from '@/texts/Language';

import { useODBooking } from '../../bookings';
import { CancelResults } from '../../constants';
import { useODBookingFetcher, useTokenFetcherForODBooking } from '../../fetchers';
import { cancelOnDemandBooking } from '../../service';
import { OnDemand } from '../../slice';

export function useStatusPage(bookingID: string) {
  const navigation = useNavigation();
  const route = useRoute();
  const showConfirmDialog = useConfirm();
  const booking = useODBooking(bookingID);
  const { isSettled, isBusy, isStale, refresh } = useODBookingFetcher(bookingID);
  useTokenFetcherForODBooking(bookingID);

  const isCallOfBooking = (callToken: string) => !!booking?.session?.some(({ token }) => token === callToken);
  const { close: closeScreen } = useScreenActions();
  useOnCallConnected({ isExpectedCall: isCallOfBooking, onConnected: closeScreen });
  useDirectoryFilterTracker(bookingID, booking?.doctorid);

  const [cancelBooking, isCancelling] = useAsyncAction(async () => {
    hideMessage();
    const response = await cancelOnDemandBooking(bookingID).catch(() => undefined);
    if (!response) {
      showError('Failed to cancel. Please try again');
      return;
    }
    if (response.result === CancelResults.alreadyAccepted) {
      showError('This booking is already accepted');
      await refresh();
      return;
    }
    const isPageStillOpen = await waitUntilFocusedOrClosed(route);
    // Closes the status page and the screen below it.
    if (isPageStillOpen) navigation.dispatch(StackActions.pop(2));
  });

  async function confirmCancel() {
    const heading = Language.get('txt708');
    const pressedButton = await showConfirmDialog({ heading, secondaryActionTitle: 'Yes, proceed' });
    if (pressedButton === 'SECONDARY') await cancelBooking();
  }

  // If the patient has hidden the booking's banner, `useODBookingFetcher` fetches nothing, and the page needn't wait.
  const isFetchDisabled = !isSettled && !isBusy;
  const isLoaded = isSettled || isFetchDisabled;
  return { booking, ready: isLoaded && !isCancelling, isOutdated: isStale, refresh, confirmCancel };
}

/** Saves the search filters and the doctor's specialties, to suggest similar doctors if the booking fails. */
function useDirectoryFilterTracker(bookingID: string, doctorID?: string) {
  useEffect(() => {
    const { Booking, OnDemand: onDemandState } = store.getState();
    const isSearchSaved = !!onDemandState.bookingFilters[bookingID]?.specialty;
    if (!doctorID || isSearchSaved) return;
    const doctorTag = Booking.doctorIDMap[doctorID] ?? '';
    const specialty = Booking.doctorData[doctorTag]?.professional?.specialty;
    store.dispatch(OnDemand.setBookingFilters({ bookingID, value: { filters: Booking.filters, specialty } }));
  }, [bookingID, doctorID]);
}
