import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getSurveyData } from '@/modules/feedback/service';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import type { ConsultationDetailsParams } from '../../routeNames';
import type { Consultation, ConsultedDoctor } from '../../types';

function useSurveyQuery({ surveyinfo }: Consultation) {
  const surveyid = surveyinfo?.surveyid ?? '';
  return useQuery(() => getSurveyData(surveyid), [surveyid], { refetchOnFocus: true, enabled: !!surveyid });
}

/** Returns the doctor and patient of a consultation, and the app's partners, including the insurers. */
export function useRelatedData(routeParams: ConsultationDetailsParams, recordToken?: string) {
  const { data: routeConsultation } = routeParams;
  const { patient, doctor: doctorOfRecord } = useDoctorAndPatient(recordToken);
  const storedDoctor = useAppSelector(({ DoctorPatientsList, Booking }) => {
    const doctorWithId = DoctorPatientsList.doctors[routeParams.doctorID ?? ''];
    const doctorInDirectory = Booking.doctorData[routeParams.usertag ?? ''];
    return doctorWithId ?? doctorOfRecord ?? doctorInDirectory;
  });
  const doctor: ConsultedDoctor | undefined = storedDoctor ?? routeParams.doctorData;
  // The back end sends a doctor's usertag in one of two fields.
  const usertag = routeParams.usertag || doctor?.profiletag || doctor?.usertag;
  const partners = useAppSelector((state) => state.Partner.partners);

  // These queries save the doctor and the survey in the store, from which the screen reads them.
  const doctorQuery = useQuery(() => getDoctorDetails(usertag ?? ''), [usertag], {
    refetchOnFocus: true,
    enabled: !storedDoctor && !!usertag,
  });
  const surveyQuery = useSurveyQuery(routeConsultation);
  return { doctor, usertag, patient, partners, isBusy: doctorQuery.isBusy || surveyQuery.isBusy };
}
