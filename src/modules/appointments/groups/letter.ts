import { loaRequestStatuses } from '../resultCodes';
import type { Appointment } from '../types';
import { isToCome } from './stages';

const { pending, approved } = loaRequestStatuses;

const isLOAFieldValueOK = (value?: string) => Boolean(value) && value !== 'na';

/** Which parts of the insurer's letter were given: the member's number, the letter's, and its file. */
export const givenLetter = ({ memberid, loacode, loafileurl, loa }: Appointment) =>
  [memberid || loa?.memberid, loacode || loa?.loacode, loafileurl].map(isLOAFieldValueOK);

/** Only a request that the clinic has yet to answer needs the letter's file too. */
export function isLOAComplete(record: Appointment): boolean {
  const [hasMember, hasCode, hasFile] = givenLetter(record);
  return Boolean(hasMember && hasCode && (hasFile || record.status !== 'Pending'));
}

/**
 * The insurer wants its letter before an online consultation; at the clinic the patient can hand it over. One that the
 * insurer was asked for isn't the patient's to give.
 */
export function wantsLetter(record: Appointment): boolean {
  const { hmo, virtual, virtualconsult, loarequeststatus: request } = record;
  if (!hmo || !(virtual || virtualconsult) || request === pending || request === approved) return false;
  return isToCome(record) && givenLetter(record).includes(false);
}
