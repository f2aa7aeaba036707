import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { StackActions } from '@/core/navigation/StackActions';
import { isSecureURL } from '@/core/urls';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';

import { type ConsultationDetailsParams, ScreenNames } from '../../routeNames';
import type { Consultation } from '../../types';
import { getPatientData, type Surroundings } from './setUp';

const handOverAfter = 200;

/** Has the booking form take the letter that the request lacks. */
export function useLetterForm(
  isDue: boolean,
  record: Consultation | undefined,
  { params, doctor, patient, usertag }: Surroundings & { usertag?: string },
) {
  const navigation = useNavigation();
  const { data: given, __fromSuccessfulBooking } = params;

  function open() {
    if (!navigation.isFocused()) return;
    navigation.dispatch(
      StackActions.replace('FormScreen', {
        formType: 'BookingAppointment',
        screenOptions: { disableEntryAnimation: true },
        consultationDetails: { ...given, ...record, token: record?.token || given.token },
        patientData: getPatientData(given, params, patient),
        usertag,
        doctorID: doctor?.id,
        __fromSuccessfulBooking,
      }),
    );
  }
  useTimeout(handOverAfter, open, isDue);
}

/** An invitation that was booked a moment ago goes straight on to its payment, once. */
export function useInvitationPayment(isDue: boolean, params: ConsultationDetailsParams) {
  const navigation = useNavigation();
  const hasOpened = useRef(false);
  const { redirect_url: url = '', result } = params.data;
  const isWanted =
    params.__fromSuccessfulBooking && params.isInvite && result === BookAppointmentResults.PAYMENT_REQUIRED;

  const open = useEffectEvent(() => {
    // From under a call it waits for the next reading, once that has ended.
    if (!isWanted || !isSecureURL(url) || hasOpened.current || !navigation.isFocused()) return;
    hasOpened.current = true;
    navigation.navigate(Viewers.WebViewScreen, {
      url,
      title: 'Bills Payment',
      isPayment: true,
      backTo: ScreenNames.ConsultationDetails,
    });
  });
  useEffect(() => {
    if (isDue) open();
  }, [isDue]);
}
