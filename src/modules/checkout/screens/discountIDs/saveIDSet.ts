import { ActionSequencer } from '@/core/requests/ActionSequencer';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { type DiscountType, type IDSet, requiredKinds } from '@/modules/pharmacy/discountIDs/idSets';
import { addID, deleteID, replaceID, updateIDSetDetails } from '@/modules/profiles/service';
import type { IdSet } from '@/modules/profiles/slice';

export const idTypeNames = { pwd: 'PWD ID & Booklet', sc: 'Senior Citizen ID' };

export type WantedSet = { name: string; idtype: DiscountType; pictures: IDSet };

const docidOf = ({ pictures }: WantedSet, kind: keyof IDSet) => pictures[kind]?.[0]?.docid ?? '';
const detailsDiffer = (stored: IdSet, { name, idtype }: WantedSet) => stored.name !== name || stored.idtype !== idtype;

export const differs = (stored: IdSet, wanted: WantedSet): boolean =>
  detailsDiffer(stored, wanted) ||
  requiredKinds(wanted.idtype).some((kind) => stored.ids?.[kind]?.docid !== docidOf(wanted, kind));

/** Makes a stored set the wanted one, step by step. Every step runs; false where one has failed. */
export async function saveIDSet(set: DiscountIDReference, stored: IdSet, wanted: WantedSet): Promise<boolean> {
  const steps = new ActionSequencer();
  const kinds = requiredKinds(wanted.idtype);
  for (const { itemtype, docid } of Object.values(stored.ids ?? {})) {
    if (!kinds.includes(itemtype)) steps.push({ promise: () => deleteID({ ...set, docid }) });
  }
  for (const itemtype of kinds) {
    const docid = stored.ids?.[itemtype]?.docid;
    const newdocid = docidOf(wanted, itemtype);
    if (!docid) steps.push({ promise: () => addID({ ...set, itemtype, docid: newdocid }) });
    else if (docid !== newdocid) steps.push({ promise: () => replaceID({ ...set, itemtype, docid, newdocid }) });
  }
  if (detailsDiffer(stored, wanted))
    steps.push({ promise: () => updateIDSetDetails(set.profileid, set.idsetid, wanted) });
  return (await steps.process()).length === 0;
}
