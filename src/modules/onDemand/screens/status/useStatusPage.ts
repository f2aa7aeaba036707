import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { StackActions } from '@/core/navigation/StackActions';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { whenInFront } from '@/core/navigation/whenInFront';
import { hideMessage, tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { useInCall } from '@/modules/calls/useInCall';
import { useQuestion } from '@/modules/modals/confirmation/useQuestion';
import { Language } from '@/texts/Language';

import { useODBooking } from '../../bookings';
import { CancelResults } from '../../constants';
import { useODBookingFetcher, useTokenFetcherForODBooking } from '../../fetchers';
import { cancelOnDemandBooking } from '../../service';
import { OnDemand } from '../../slice';

export function useStatusPage(bookingID: string) {
  const navigation = useNavigation();
  const route = useRoute();
  const ask = useQuestion();
  const booking = useODBooking(bookingID);
  const { hasTried, isBusy, isOld, refresh } = useODBookingFetcher(bookingID);
  useTokenFetcherForODBooking(bookingID);
  useInCall((called) => !!booking?.session?.some(({ token }) => token === called), useOwnScreen().close);
  useDirectoryFilterTracker(bookingID, booking?.doctorid);

  const [cancel, isCancelling] = useOnePress(async () => {
    hideMessage();
    const reply = await cancelOnDemandBooking(bookingID).catch(() => undefined);
    if (!reply) return tellError('Failed to cancel. Please try again');
    if (reply.result === CancelResults.alreadyAccepted) {
      tellError('This booking is already accepted');
      return refresh();
    }
    if (await whenInFront(route)) navigation.dispatch(StackActions.pop(2));
  });

  async function askToCancel() {
    const heading = Language.get('txt708');
    if ((await ask({ heading, secondaryActionTitle: 'Yes, proceed' })) === 'SECONDARY') await cancel();
  }

  return { booking, ready: (hasTried || !isBusy) && !isCancelling, isOld, refresh, askToCancel };
}

/** Notes the doctor's specialties while the search that found the doctor still knows them. */
function useDirectoryFilterTracker(bookingID: string, doctorid?: string) {
  useEffect(() => {
    const { Booking, OnDemand: kept } = store.getState();
    if (!doctorid || kept.bookingFilters[bookingID]?.specialty) return;
    const specialty = Booking.doctorData[Booking.doctorIDMap[doctorid] ?? '']?.professional?.specialty;
    store.dispatch(OnDemand.setBookingFilters({ bookingID, value: { filters: Booking.filters, specialty } }));
  }, [bookingID, doctorid]);
}
