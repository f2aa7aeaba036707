import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getSurveyData } from '@/modules/feedback/service';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import type { ConsultationDetailsParams } from '../../routeNames';
import type { ConsultedDoctor } from '../../types';

/** The people and insurers around a request, as the store has them. Who isn't known yet is read, and so is its survey. */
export function useSurroundings(params: ConsultationDetailsParams, token?: string) {
  const { patient, doctor: own } = useRecordPeople(token);
  const known = useAppSelector(
    ({ DoctorPatientsList, Booking }) =>
      DoctorPatientsList.doctors[params.doctorID ?? ''] ?? own ?? Booking.doctorData[params.usertag ?? ''],
  );
  const doctor: ConsultedDoctor | undefined = known ?? params.doctorData;
  const usertag = params.usertag || doctor?.profiletag || doctor?.usertag;
  const partners = useAppSelector((state) => state.Partner.partners);

  const surveyid = params.data.surveyinfo?.surveyid ?? '';
  const readings = [
    useRead(() => getDoctorDetails(usertag ?? ''), [usertag], { follows: true, isWanted: !known && !!usertag }),
    useRead(() => getSurveyData(surveyid), [surveyid], { follows: true, isWanted: !!surveyid }),
  ];
  return { doctor, usertag, patient, partners, isBusy: readings.some((reading) => reading.isBusy) };
}
