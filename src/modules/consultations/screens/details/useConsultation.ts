import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { isWebPage } from '@/core/addresses';
import { useForeground } from '@/core/hooks/useForeground';
import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';
import { useTimer } from '@/core/hooks/useTimer';
import { logEvent } from '@/core/logging/logging';
import { StackActions } from '@/core/navigation/StackActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { AppointmentConfirmationReminderStatus } from '@/modules/appointments/constants';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import { getSurveyData } from '@/modules/feedback/service';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';

import { requestIdOf } from '../../readers';
import { type ConsultationDetailsParams, ScreenNames } from '../../routeNames';
import type { Consultation, ConsultedDoctor } from '../../types';
import { getPatientData, needsLetterFirst, setUp } from './setUp';

const { Confirmed } = AppointmentConfirmationReminderStatus;

const readyAfter = 1000;
const handOverAfter = 200;

/** Reads a consultation anew whenever the patient comes to its screen. `details` are missing until it has come. */
export function useConsultation(params: ConsultationDetailsParams) {
  const { data: given, doctorID = '' } = params;
  const navigation = useNavigation();
  const doctor: ConsultedDoctor | undefined = useAppSelector(
    ({ DoctorPatientsList, Booking }) =>
      DoctorPatientsList.doctors[doctorID] ?? Booking.doctorData[params.usertag ?? ''] ?? params.doctorData,
  );
  const usertag = params.usertag || doctor?.profiletag || doctor?.usertag;
  const { patient } = useRecordPeople(given.token);
  const partners = useAppSelector((state) => state.Partner.partners);
  const tokenObject = useValidRecord(given.token);

  const [record, setRecord] = useState<Consultation>();
  const [hasFailed, setHasFailed] = useState(false);
  const [ready, setReady] = useState(false);
  const survey = useAppSelector((state) => state.Feedback.allSurveys[(record ?? given).surveyinfo?.surveyid ?? '']);
  const ask = useNewest();
  const timer = useTimer();
  const hasRedirected = useRef(false);

  function goToBookingForm(found: Consultation) {
    navigation.dispatch(
      StackActions.replace('FormScreen', {
        formType: 'BookingAppointment',
        screenOptions: { disableEntryAnimation: true },
        consultationDetails: { ...given, ...found, token: found.token || given.token },
        patientData: getPatientData(given, params, patient),
        usertag,
        doctorID: doctor?.id,
        __fromSuccessfulBooking: params.__fromSuccessfulBooking,
      }),
    );
  }

  /** An invitation that was booked a moment ago goes straight on to its payment, once. */
  function payInvitation() {
    const { redirect_url: url = '', result } = given;
    const isDue =
      params.__fromSuccessfulBooking && params.isInvite && result === BookAppointmentResults.PAYMENT_REQUIRED;
    // From under a call it waits for the next reading, once that has ended.
    if (!isDue || !isWebPage(url) || hasRedirected.current || !navigation.isFocused()) return;
    hasRedirected.current = true;
    navigation.navigate(Viewers.WebViewScreen, {
      url,
      title: 'Bills Payment',
      isPayment: true,
      backTo: ScreenNames.ConsultationDetails,
    });
  }

  /** After a failure the record that the screen was opened with has to do. */
  const fetchRecord = () =>
    new Promise<{ found: Consultation; hasFailed: boolean }>((resolve) => {
      const id = requestIdOf(given);
      if (!id) return resolve({ found: given, hasFailed: false });
      getAppointmentInfo(given._eventType ?? given.matchtype, id, tokenObject, {
        success: (found) => resolve({ found, hasFailed: false }),
        catch: () => resolve({ found: given, hasFailed: true }),
      });
    });

  /** The pause begins with the record. The others are asked for after it, and the pause waits for them too. */
  async function fetchAppointment(isNewest = ask(), fetchOthers?: () => Promise<unknown>) {
    const reading = fetchRecord();
    const others = fetchOthers?.();
    const { found, hasFailed } = await reading;
    if (!isNewest()) return;
    setHasFailed(hasFailed);
    if (needsLetterFirst(found))
      return timer.start(handOverAfter, () => navigation.isFocused() && goToBookingForm(found));
    setRecord(found);
    setReady(false);
    timer.start(readyAfter, async () => {
      await others;
      if (isNewest()) setReady(true);
    });
    payInvitation();
  }

  async function start() {
    const isNewest = ask();
    timer.stop();
    setReady(false);
    setRecord(undefined);
    const surveyid = given.surveyinfo?.surveyid;
    await fetchAppointment(isNewest, () =>
      Promise.all([
        !doctor && usertag && new Promise<void>((any) => void getDoctorDetails({ doctorTag: usertag, any })),
        surveyid && new Promise<void>((done) => void getSurveyData(surveyid, { finally: done })),
      ]),
    );
  }

  const isInFront = useInFront();
  const restart = useEffectEvent(start);
  useEffect(() => {
    if (isInFront) void restart();
  }, [isInFront]);
  useForeground(() => isInFront && start());

  const logOpening = useEffectEvent(() =>
    logEvent('appt_screen')({ token: tokenObject?.token, date: given.date, selectedDoctor: usertag }),
  );
  useEffect(() => void logOpening(), []);

  const onConfirmed = useCallback(() => setRecord((held) => held && { ...held, confirmationstatus: Confirmed }), []);

  const details = useMemo(
    () => record && setUp(record, { params, doctor, patient, partners }),
    [record, params, doctor, patient, partners],
  );
  return {
    record,
    details,
    ready,
    problem: record && problemOf(record, hasFailed && params.__fromSuccessfulBooking),
    survey,
    usertag,
    hasValidToken: Boolean(tokenObject),
    fetchAppointment: () => fetchAppointment(),
    onConfirmed,
  };
}

/** All that a card said of a request that couldn't be read would be a guess. */
function problemOf({ status, date, appointmentdate }: Consultation, isSentUnseen?: boolean): string | undefined {
  if (isSentUnseen) return "Your request was sent, but it can't be shown yet.";
  return status || date || appointmentdate ? undefined : 'This consultation could not be loaded.';
}
