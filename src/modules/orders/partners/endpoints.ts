/*
 * Collects the request paths for partners, their branches and cities, along with tags for crash
 * logs.
 */
import { toObjectEnum } from '@/core/values';

export const ENDPOINTS = {
  partners: '/partners',
  variroBranches: '/partners/variro/branches',
  devudorBranches: '/partners/devudor/branches',
  devudorCities: '/partners/devudor/cities',
};

export const LOGCRASH_TAGS = toObjectEnum(['PARTNER_DATA', 'PARTNER_BRANCHES']);
