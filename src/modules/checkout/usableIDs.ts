import type { RootState } from '@/core/store/rootReducer';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';

export type IDSets = RootState['Profile']['idSets'];

/** Those that the account still has, with all their pictures: for no other would the pharmacy give a discount. */
export const usableIDs = (references: DiscountIDReference[], idSets: IDSets) =>
  references.filter(({ profileid, idsetid }) => {
    const set = idSets[profileid]?.[idsetid];
    return set && !hasMissingPictures(set);
  });
