import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { StackActions } from '@/core/navigation/StackActions';
import { isSecureURL } from '@/core/urls';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';

import { type ConsultationDetailsParams, ScreenNames } from '../../routeNames';
import type { Consultation } from '../../types';
import { getPatientData, type RelatedData } from './createDetails';

const redirectDelayMs = 200;

/** Opens the booking form, where the patient submits the insurer's letter of authorisation (LOA). */
export function useLOAFormRedirect(
  isEnabled: boolean,
  consultation: Consultation | undefined,
  { routeParams, doctor, patient, usertag }: RelatedData & { usertag?: string },
) {
  const navigation = useNavigation();
  const { data: routeConsultation, __fromSuccessfulBooking } = routeParams;

  const openLOAForm = () => {
    if (!navigation.isFocused()) return;
    const formParams = {
      formType: 'BookingAppointment' as const,
      screenOptions: { disableEntryAnimation: true },
      consultationDetails: {
        ...routeConsultation,
        ...consultation,
        token: consultation?.token || routeConsultation.token,
      },
      patientData: getPatientData(routeConsultation, routeParams, patient),
      usertag,
      doctorID: doctor?.id,
      __fromSuccessfulBooking,
    };
    navigation.dispatch(StackActions.replace('FormScreen', formParams));
  };
  useTimeout(redirectDelayMs, openLOAForm, isEnabled);
}

const isUnpaidInvite = ({ __fromSuccessfulBooking, isInvite, data }: ConsultationDetailsParams) =>
  __fromSuccessfulBooking && isInvite && data.result === BookAppointmentResults.PAYMENT_REQUIRED;

/** Opens the payment page if the patient has just booked with an invitation and still has to pay. */
export function useInvitePaymentRedirect(isConsultationReady: boolean, routeParams: ConsultationDetailsParams) {
  const navigation = useNavigation();
  const hasOpenedPaymentRef = useRef(false);
  const { redirect_url: paymentUrl = '' } = routeParams.data;

  const openPaymentPage = useEffectEvent(() => {
    if (hasOpenedPaymentRef.current) return;
    if (!isUnpaidInvite(routeParams) || !isSecureURL(paymentUrl)) return;
    // Don't open the page in front of a call. After the call, the screen fetches the consultation again. This changes
    // `isConsultationReady`, so the effect below runs again.
    if (!navigation.isFocused()) return;
    hasOpenedPaymentRef.current = true;
    navigation.navigate(Viewers.WebViewScreen, {
      url: paymentUrl,
      title: 'Bills Payment',
      isPayment: true,
      backTo: ScreenNames.ConsultationDetails,
    });
  });
  useEffect(() => {
    if (isConsultationReady) openPaymentPage();
  }, [isConsultationReady]);
}
