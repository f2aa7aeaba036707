import type { RootState } from '@/core/store/rootReducer';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { hasMissingPictures } from '@/modules/pharmacy/discountIDs/idSets';

export type StoredIDSets = RootState['Profile']['idSets'];

/**
 * Returns the discount IDs that are complete and that the account still has. The pharmacy rejects deleted and
 * incomplete IDs.
 */
export const getUsableIDs = (discountIDs: DiscountIDReference[], idSets: StoredIDSets) =>
  discountIDs.filter(({ profileid, idsetid }) => {
    const idSet = idSets[profileid]?.[idsetid];
    return idSet && !hasMissingPictures(idSet);
  });
