import { namesCombinerArgs } from '@/core/text';
import {
  ConsultationSummaryCard,
  type ConsultationSummaryCardProps,
} from '@/modules/consultations/summary/ConsultationSummaryCard';
import type { Consultation } from '@/modules/consultations/types';

import { clinicOf, isOnline, preferredTimeOf, subFormOf } from './answers';
import type { BookingItems, SharedData } from './types';

type Props = Omit<ConsultationSummaryCardProps, 'data' | 'doctorData' | 'patientData'> & {
  formData: BookingItems;
  sharedData: SharedData;
  /** As what the card shows the booking. */
  request: Consultation;
};

/** What the form holds so far, on a consultation's card. */
export function BookingSummary({ formData, sharedData, request, ...card }: Props) {
  const { consultationDetails: made, doctor, inviteData, patientData } = sharedData;
  const { firstname, middlename, lastname } = subFormOf(formData.patientProfile);
  const name = namesCombinerArgs(firstname?.value, middlename?.value, lastname?.value);
  return (
    <ConsultationSummaryCard
      {...card}
      data={{
        clinicname: clinicOf(formData, sharedData)?.name ?? made?.clinicname,
        date: formData.clinicVisit.value?.selectedDate ?? undefined,
        virtualconsult: isOnline(formData),
        preferredtime: inviteData && preferredTimeOf(formData),
        hmo: formData.healthCard.value ?? undefined,
        ...request,
      }}
      doctorData={doctor?.name ? doctor : { name: made?.doctorname, avatar: made?.profile_url, usertag: made?.usertag }}
      patientData={patientData ?? { id: name, name }}
    />
  );
}
