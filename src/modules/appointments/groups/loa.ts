import { loaRequestStatuses } from '../resultCodes';
import type { Appointment } from '../types';
import { isUpcoming } from './stages';

/** The back end uses "na" for empty fields. */
const isLOAFieldValueOK = (value?: string) => Boolean(value) && value !== 'na';

/**
 * Checks the three parts of the insurer's letter of authorisation (LOA): the member ID, the LOA code and the file.
 * Returns one boolean for each part, in this order.
 */
export function checkLOAFields({ memberid, loacode, loafileurl, loa }: Appointment) {
  const parts = [memberid || loa?.memberid, loacode || loa?.loacode, loafileurl];
  return parts.map(isLOAFieldValueOK);
}

/**
 * Whether the insurer's letter of authorisation (LOA) has all required parts. The file is only required while the
 * clinic hasn't responded to the booking request.
 */
export function isLOAComplete(appointment: Appointment): boolean {
  const [hasMemberID, hasCode, hasFile] = checkLOAFields(appointment);
  const isFileRequired = appointment.status === 'Pending';
  return Boolean(hasMemberID && hasCode && (hasFile || !isFileRequired));
}

/**
 * Whether the patient still has to submit the insurer's letter of authorisation (LOA). This is only necessary for
 * online consultations, because other patients can show their LOA at the clinic.
 */
export function requiresLOA(appointment: Appointment): boolean {
  const { hmo, virtual, virtualconsult, loarequeststatus } = appointment;
  const hasHealthCard = !!hmo;
  const isOnline = virtual || virtualconsult;
  const isRequestedFromInsurer =
    loarequeststatus === loaRequestStatuses.pending || loarequeststatus === loaRequestStatuses.approved;
  if (!hasHealthCard || !isOnline || isRequestedFromInsurer) return false;
  const [hasMemberID, hasCode, hasFile] = checkLOAFields(appointment);
  const hasAllParts = hasMemberID && hasCode && hasFile;
  return !hasAllParts && isUpcoming(appointment);
}
