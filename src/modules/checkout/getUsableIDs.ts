import type { RootState } from '@/core/store/rootReducer';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';

export type StoredIDSets = RootState['Profile']['idSets'];

/** Those that the account still has, with all their pictures: for no other would the pharmacy give a discount. */
export const getUsableIDs = (references: DiscountIDReference[], idSets: StoredIDSets) =>
  references.filter(({ profileid, idsetid }) => {
    const set = idSets[profileid]?.[idsetid];
    return set && !hasMissingPictures(set);
  });
