import { namesCombinerArgs as joinWords } from '@/core/text';
import {
  ConsultationSummaryCard,
  type ConsultationSummaryCardProps,
} from '@/modules/consultations/summary/ConsultationSummaryCard';
import type { Consultation } from '@/modules/consultations/types';

import { getPreferredTime, getSelectedClinic, getSelectedPatientItems, isOnline } from './formData';
import type { BookingItems, SharedData } from './types';

type Props = Omit<ConsultationSummaryCardProps, 'data' | 'doctorData' | 'patientData'> & {
  formData: BookingItems;
  sharedData: SharedData;
  /** The fields of the consultation card that aren't in the form, such as the status. */
  extraCardData: Consultation;
};

/** Shows the patient's input as a consultation card. */
export function BookingSummary({ formData, sharedData, extraCardData, ...cardProps }: Props) {
  const { consultationDetails: existingRequest, doctor, inviteData, patientData } = sharedData;
  const { firstname, middlename, lastname } = getSelectedPatientItems(formData);
  const patientName = joinWords(firstname?.value, middlename?.value, lastname?.value);
  const doctorFromRequest = {
    name: existingRequest?.doctorname,
    avatar: existingRequest?.profile_url,
    usertag: existingRequest?.usertag,
  };
  return (
    <ConsultationSummaryCard
      {...cardProps}
      data={{
        clinicname: getSelectedClinic(formData, sharedData)?.name ?? existingRequest?.clinicname,
        date: formData.clinicVisit.value?.selectedDate ?? undefined,
        virtualconsult: isOnline(formData),
        // The form only asks invited patients for a preferred time.
        preferredtime: inviteData && getPreferredTime(formData),
        hmo: formData.healthCard.value ?? undefined,
        ...extraCardData,
      }}
      doctorData={doctor?.name ? doctor : doctorFromRequest}
      patientData={patientData ?? { name: patientName }}
    />
  );
}
