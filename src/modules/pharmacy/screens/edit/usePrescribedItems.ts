import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { getPrescriptionToken } from '../../prescriptions/files';
import { getMedicineProfile } from '../../service';
import type { ProductsByCatalogID } from './itemChanges';

/** Fetches the prescribed items into the store, and returns their products from the catalogue. */
async function fetchPrescribedProducts(uploadid: string): Promise<ProductsByCatalogID> {
  // `getPrescriptionBreakdown` also saves the items in the store.
  const prescribedItems = await BasketService.getPrescriptionBreakdown(uploadid);
  const productsByCatalogID: ProductsByCatalogID = {};
  const fetchProduct = async (catalogid: string) => {
    const [product] = await getMedicineProfile({ id: catalogid }).catch(() => []);
    if (product) productsByCatalogID[catalogid] = product;
  };
  const catalogIDs = prescribedItems.flatMap(({ catalogid }) => catalogid || []);
  await Promise.all(catalogIDs.map(fetchProduct));
  return productsByCatalogID;
}

/**
 * Loads the medicines that the doctor has prescribed. If the prescription is a file from the patient's phone, the list
 * is empty.
 */
export function usePrescribedItems(prescription?: BasketPrescription) {
  const isFromDoctor = !!getPrescriptionToken(prescription);
  const uploadid = (isFromDoctor && prescription?.uploadid) || '';
  // `fetchPrescribedProducts` saves the prescribed items in the store, and returns their products.
  const storedItems = useAppSelector((state) => state.Pharmacy.breakdown[uploadid]);
  const { value: productsByCatalogID, isLoaded } = useQuery(() => fetchPrescribedProducts(uploadid), [uploadid], {
    enabled: !!uploadid,
  });
  return {
    /** Stays true after an error, because `useQuery` retries the request. */
    isLoading: !!uploadid && !isLoaded,
    /** Empty until the products are loaded, because "Restore Items" adds each item together with its product. */
    prescribedItems: isLoaded && storedItems ? storedItems : [],
    productsByCatalogID: productsByCatalogID ?? {},
  };
}
