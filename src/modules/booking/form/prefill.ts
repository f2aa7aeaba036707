import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { ConsultationTypes } from '@/modules/appointments/constants';
import type { AppointmentRecord, Invite } from '@/modules/appointments/types';
import { getAvailableClinicsByHMO } from '@/modules/directory/schedules/healthCards';
import type { ConsultType } from '@/modules/doctors/booking';
import { getTokenOfPatient } from '@/modules/queueTokens/people/patientKey';

import { preferredTimeKey } from '../answers';
import { MAX_REASON_LENGTH, NEW_PATIENT } from '../constants';
import { createPatientData } from '../patient/patientData';
import type { BookingItems, PatientSource, SharedData } from '../types';
import { emptyItems } from './items';
import type { Known } from './known';

type Presets = { [ID in keyof BookingItems]?: Partial<BookingItems[ID]> };
type Facts = Partial<Pick<SharedData, 'doctor' | 'bookingDetails' | 'hmoObject'>>;

const { virtualconsult, clinicvisit } = ConsultationTypes;

const FilterConsultType: Record<string, ConsultType> = {
  physical: clinicvisit,
  virtual: virtualconsult,
  online: virtualconsult,
};

/** The items with all that the way into the form tells. None where an invitation is for nobody who may book. */
export function prefilledItems(known: Known, facts: Facts): BookingItems | undefined {
  const presets = presetsOf(known, facts);
  if (!presets) return undefined;
  const items = Object.entries(emptyItems()).map(([id, item]) => [id, { ...item, ...presets[id as keyof Presets] }]);
  return Object.fromEntries(items);
}

function presetsOf(known: Known, facts: Facts) {
  if (known.inviteData) return fromInvitation(known.inviteData, known, facts);
  if (known.params.consultationDetails) return fromRequest(known.params.consultationDetails, known, facts);
  return fromProfile(known, facts);
}

function fromInvitation(
  invite: Invite,
  { account, patients, isForNewPatient, profileKeys, heirToken = invite.patienttoken }: Known,
  facts: Facts,
): Presets | undefined {
  const key = isForNewPatient ? NEW_PATIENT : profileKeys.find((one) => getTokenOfPatient(one) === heirToken);
  if (!key) return undefined;

  const mobilenumber = invite.mobilenumber || account.mobilenumber;
  const selectedDate = toPhil(invite.appointmentdate, calendarDateFormat);
  const time = parseDate(invite.preferredtime?.slice(0, 5) ?? '', 'HH:mm');
  const preferred = {
    [preferredTimeKey(selectedDate, invite.clinicid)]: { index: null, value: time.format('hh:mm A') },
  };
  return {
    consultType: { value: invite.virtualconsult ? virtualconsult : clinicvisit },
    clinicVisit: {
      value: { selectedClinic: invite.clinicid, selectedDate },
      extraInfo: time.isValid() ? preferred : {},
    },
    consultReason: { value: invite.reasonforvisit || 'Follow-up' },
    patientProfile: profileOf(key, isForNewPatient ? { ...invite, mobilenumber } : patients[key], facts),
    mobilenumber: { value: mobilenumber },
  };
}

function fromRequest(request: AppointmentRecord, { patientID, patients }: Known, facts: Facts): Presets {
  const { firstname, middlename, lastname, clinicid, clinicname } = request;
  const patient = patientID ? patients[patientID] : { firstname, middlename, lastname };
  return {
    healthCard: { value: request.hmo },
    consultType: { value: request.virtualconsult ? virtualconsult : clinicvisit },
    clinicVisit: {
      value: {
        selectedDate: toPhil(request.date ?? request.appointmentdate, calendarDateFormat),
        selectedClinic: clinicid ?? facts.doctor?.clinics?.find(({ name }) => name === clinicname)?.clinicid,
      },
    },
    patientProfile: profileOf(patientID || NEW_PATIENT, patient, facts),
    consultReason: { value: 'loaUpdate' },
  };
}

function fromProfile(known: Known, { bookingDetails, hmoObject }: Facts) {
  const { params, filters, account, session } = known;
  const card = cardFor(known, hmoObject);
  const reason = (bookingDetails ? bookingDetails.reasonforvisit : session?.complaint) ?? '';
  return {
    consultReason: { value: reason.slice(0, MAX_REASON_LENGTH) },
    healthCard: card ? { value: card, willSelectHMO: true } : {},
    mobilenumber: { value: bookingDetails?.mobilenumber || account.mobilenumber },
    ...(params.fromSearch && fromSearch(params, filters)),
  } satisfies Presets;
}

/** None that isn't taken at the clinic that was pressed: it would send the patient to another one. */
function cardFor({ params: { clinicItem, consultType }, filters, lastCard }: Known, hmoObject: Facts['hmoObject']) {
  const card = filters.hmos?.[0]?.partnerCode || lastCard;
  const isTaken =
    !clinicItem || getAvailableClinicsByHMO(card, consultType === virtualconsult, [clinicItem], hmoObject).length > 0;
  return isTaken ? card : undefined;
}

function fromSearch({ consultType, clinicItem }: Known['params'], filters: Known['filters']): Presets {
  if (consultType && clinicItem?.clinicid != null) {
    const value = { selectedClinic: clinicItem.clinicid, selectedDate: '' };
    return { consultType: { value: consultType }, clinicVisit: { value } };
  }
  const [wanted = '', ...others] = filters.consultationtype ?? [];
  const type = others.length ? undefined : FilterConsultType[wanted];
  return { consultType: { value: type ?? (filters.hospitals?.length ? clinicvisit : undefined) } };
}

const profileOf = (key: string, patient: PatientSource | undefined, { doctor }: Facts) => ({
  value: key,
  formDataByID: { [key]: createPatientData(patient, key === NEW_PATIENT, doctor?.BookingMinMaxAge) },
  validatedForms: { [key]: true },
});
