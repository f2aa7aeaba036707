import { settings } from '@/core/config';
import type { QueryValues } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';

import { ENDPOINTS } from './endpoints';
import { categoriesResponseSchema, namesResponseSchema, profilesResponseSchema } from './schemas';

export type ProfileQuery = { id?: string; search?: string; subcategory?: string; limit?: number; skip?: number };

const withErrorReport = createOperationRunner('MedkitServices');

/** Fetches products from the medicine catalogue. */
export const getMedicineProfile = (params?: ProfileQuery) =>
  withErrorReport('getMedicineProfile', () => {
    const headers = { apikey: settings.medkitAPIKey };
    return _get(ENDPOINTS.profile(params), undefined, { headers }).then(parseAs(profilesResponseSchema));
  });

/** @unused */
export const getMedicineBrand = (params?: QueryValues) =>
  withErrorReport('getMedicineBrand', () => _get(ENDPOINTS.brand(params)).then(parseAs(namesResponseSchema)));

/** @unused */
export const getMedicineGeneric = (params?: QueryValues) =>
  withErrorReport('getMedicineGeneric', () => _get(ENDPOINTS.generic(params)).then(parseAs(namesResponseSchema)));

export const getCategories = (params?: QueryValues) =>
  withErrorReport('getCategories', async () => {
    const categories = await _get(ENDPOINTS.category(params)).then(parseAs(categoriesResponseSchema));
    store.dispatch(Pharmacy.saveFeaturedCategories(categories));
    return categories;
  });
