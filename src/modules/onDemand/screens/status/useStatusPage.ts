import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { StackActions } from '@/core/navigation/StackActions';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { waitForFocus } from '@/core/navigation/waitForFocus';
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
  const { close: closeScreen } = useOwnScreen();
  useOnCallConnected(isCallOfBooking, closeScreen);
  useDirectoryFilterTracker(bookingID, booking?.doctorid);

  const [cancelBooking, isCancelling] = useAsyncAction(async () => {
    hideMessage();
    const response = await cancelOnDemandBooking(bookingID).catch(() => undefined);
    if (!response) return showError('Failed to cancel. Please try again');
    if (response.result === CancelResults.alreadyAccepted) {
      showError('This booking is already accepted');
      return refresh();
    }
    const isStillOpen = await waitForFocus(route);
    if (isStillOpen) navigation.dispatch(StackActions.pop(2));
  });

  async function confirmCancel() {
    const heading = Language.get('txt708');
    const pressedButton = await showConfirmDialog({ heading, secondaryActionTitle: 'Yes, proceed' });
    if (pressedButton === 'SECONDARY') await cancelBooking();
  }

  const isLoaded = isSettled || !isBusy;
  return { booking, ready: isLoaded && !isCancelling, isOutdated: isStale, refresh, confirmCancel };
}

/** Saves the filters of the last doctor search and the doctor's specialties, to suggest similar doctors later. */
function useDirectoryFilterTracker(bookingID: string, doctorid?: string) {
  useEffect(() => {
    const { Booking, OnDemand: state } = store.getState();
    const isSaved = state.bookingFilters[bookingID]?.specialty;
    if (!doctorid || isSaved) return;
    const profileTag = Booking.doctorIDMap[doctorid] ?? '';
    const specialty = Booking.doctorData[profileTag]?.professional?.specialty;
    store.dispatch(OnDemand.setBookingFilters({ bookingID, value: { filters: Booking.filters, specialty } }));
  }, [bookingID, doctorid]);
}
