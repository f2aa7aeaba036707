import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getSurveyData } from '@/modules/feedback/service';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import type { ConsultationDetailsParams } from '../../routeNames';
import type { ConsultedDoctor } from '../../types';

/** The people and insurers around a request, as the store has them. Who isn't known yet is read, and so is its survey. */
export function useSurroundings(params: ConsultationDetailsParams, token?: string) {
  const { patient, doctor: own } = useDoctorAndPatient(token);
  const known = useAppSelector(
    ({ DoctorPatientsList, Booking }) =>
      DoctorPatientsList.doctors[params.doctorID ?? ''] ?? own ?? Booking.doctorData[params.usertag ?? ''],
  );
  const doctor: ConsultedDoctor | undefined = known ?? params.doctorData;
  const usertag = params.usertag || doctor?.profiletag || doctor?.usertag;
  const partners = useAppSelector((state) => state.Partner.partners);

  const surveyid = params.data.surveyinfo?.surveyid ?? '';
  const readings = [
    useRead(() => getDoctorDetails(usertag ?? ''), [usertag], { refetchOnFocus: true, enabled: !known && !!usertag }),
    useRead(() => getSurveyData(surveyid), [surveyid], { refetchOnFocus: true, enabled: !!surveyid }),
  ];
  return { doctor, usertag, patient, partners, isBusy: readings.some((reading) => reading.isBusy) };
}
