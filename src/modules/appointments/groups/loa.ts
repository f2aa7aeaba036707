import { loaRequestStatuses } from '../resultCodes';
import type { Appointment } from '../types';
import { isUpcoming } from './stages';

const { pending, approved } = loaRequestStatuses;

const isLOAFieldValueOK = (value?: string) => Boolean(value) && value !== 'na';

/** Whether the appointment has each part of the insurer's letter of authorisation: member ID, LOA code and file. */
export const checkLOAFields = ({ memberid, loacode, loafileurl, loa }: Appointment) =>
  [memberid || loa?.memberid, loacode || loa?.loacode, loafileurl].map(isLOAFieldValueOK);

/** The file is only required while the clinic hasn't answered the request. */
export function isLOAComplete(record: Appointment): boolean {
  const [hasMemberID, hasCode, hasFile] = checkLOAFields(record);
  return Boolean(hasMemberID && hasCode && (hasFile || record.status !== 'Pending'));
}

/**
 * Whether the patient still has to submit the LOA. It is only needed for online consultations: at the clinic the patient
 * can show it. If the back end has requested the LOA from the insurer, the patient doesn't need to submit it.
 */
export function requiresLOA(record: Appointment): boolean {
  const { hmo, virtual, virtualconsult, loarequeststatus } = record;
  const isOnline = virtual || virtualconsult;
  const isRequestedFromInsurer = loarequeststatus === pending || loarequeststatus === approved;
  if (!hmo || !isOnline || isRequestedFromInsurer) return false;
  return isUpcoming(record) && checkLOAFields(record).includes(false);
}
