import { settings } from '@/core/config';
import { readAs } from '@/core/replies/readAs';
import type { QueryValues } from '@/core/requests/path';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';

import { ENDPOINTS } from './endpoints';
import { categoriesReply, namesReply, profilesReply } from './replies';

export type ProfileQuery = { id?: string; search?: string; subcategory?: string; limit?: number; skip?: number };

const run = operationsOf('MedkitServices');

/** The products of the medicine catalogue that fit. */
export const getMedicineProfile = (params?: ProfileQuery) =>
  run('getMedicineProfile', () => {
    const headers = { apikey: settings.medkitAPIKey };
    return _get(ENDPOINTS.profile(params), undefined, { headers }).then(readAs(profilesReply));
  });

/** @unused */
export const getMedicineBrand = (params?: QueryValues) =>
  run('getMedicineBrand', () => _get(ENDPOINTS.brand(params)).then(readAs(namesReply)));

/** @unused */
export const getMedicineGeneric = (params?: QueryValues) =>
  run('getMedicineGeneric', () => _get(ENDPOINTS.generic(params)).then(readAs(namesReply)));

/** Fetches the featured categories into the store. */
export const getCategories = (params?: QueryValues) =>
  run('getCategories', async () => {
    const categories = await _get(ENDPOINTS.category(params)).then(readAs(categoriesReply));
    store.dispatch(Pharmacy.saveFeaturedCategories(categories));
    return categories;
  });
