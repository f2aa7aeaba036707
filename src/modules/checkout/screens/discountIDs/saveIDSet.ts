import { isOutage } from '@/core/requests/RequestFailure';
import { isMatch } from '@/core/values';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { getRequiredPictures, type IDPictures } from '@/modules/pharmacy/discountIDs/idSets';
import { addID, deleteID, type NameAndType, replaceID, updateIDSetDetails } from '@/modules/profiles/service';
import type { IdSet } from '@/modules/profiles/slice';

export const idTypeNames = { pwd: 'PWD ID & Booklet', sc: 'Senior Citizen ID' };

export type IDSetInput = { details: NameAndType; pictures: IDPictures };

const docidOf = ({ pictures }: IDSetInput, kind: keyof IDPictures) => pictures[kind]?.[0]?.docid ?? '';

export const hasChanges = (stored: IdSet, wanted: IDSetInput): boolean =>
  !isMatch(stored, wanted.details) ||
  getRequiredPictures(wanted.details.idtype).some((kind) => stored.ids?.[kind]?.docid !== docidOf(wanted, kind));

/** Makes a stored set the wanted one. Every step runs; rejects with a failure of one, and with a refusal first. */
export async function saveIDSet(set: DiscountIDReference, stored: IdSet, wanted: IDSetInput): Promise<void> {
  const steps: (() => Promise<unknown>)[] = [];
  const kinds = getRequiredPictures(wanted.details.idtype);
  for (const { itemtype, docid } of Object.values(stored.ids ?? {})) {
    if (!kinds.includes(itemtype)) steps.push(() => deleteID({ ...set, docid }));
  }
  for (const itemtype of kinds) {
    const docid = stored.ids?.[itemtype]?.docid;
    const newdocid = docidOf(wanted, itemtype);
    if (!docid) steps.push(() => addID({ ...set, itemtype, docid: newdocid }));
    else if (docid !== newdocid) steps.push(() => replaceID({ ...set, itemtype, docid, newdocid }));
  }
  if (!isMatch(stored, wanted.details))
    steps.push(() => updateIDSetDetails(set.profileid, set.idsetid, wanted.details));

  const failures: unknown[] = [];
  for (const step of steps) await step().catch((failure) => failures.push(failure));
  if (failures.length) throw failures.find((failure) => !isOutage(failure)) ?? failures[0];
}
