import type { RootState } from '@/core/store/rootReducer';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';

export type StoredIDSets = RootState['Profile']['idSets'];

/** Leaves out deleted ID cards, and cards with a missing picture, which the pharmacy rejects. */
export const getUsableIDCards = (discountIDs: DiscountIDReference[], idSets: StoredIDSets) =>
  discountIDs.filter(({ profileid, idsetid }) => {
    const idSet = idSets[profileid]?.[idsetid];
    return idSet && !hasMissingPictures(idSet.ids, idSet.idtype);
  });
