import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { withDetailedCrashReport } from '@/core/requests/parseResponse';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { PartnerCodes } from './constants';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { type BranchRecord, branchesResponseSchema, type PartnerRecord, partnersResponseSchema } from './schemas';
import { Partner } from './slice';

export async function getPartnerData(maxAgeMinutes: number): Promise<PartnerRecord[]> {
  const { partners, partnersLastUpdated } = store.getState().Partner;
  const isPartnerDataStale = utc_isOverXMinutes(partnersLastUpdated, maxAgeMinutes);
  return isPartnerDataStale ? fetchPartners() : partners;
}

/** Fetches the branches of the laboratory Variro. `partnercode` is only the key under which the store saves them. */
export const getVariroBranches = async (partnercode: string = PartnerCodes.variro) => ({
  partnercode,
  branches: await fetchAndStoreBranches(ENDPOINTS.variroBranches, partnercode),
});

export const getDevudorBranches = () => fetchAndStoreBranches(ENDPOINTS.devudorBranches, PartnerCodes.devudor);

export async function fetchPartners(): Promise<PartnerRecord[]> {
  const request = _get(ENDPOINTS.partners).then(parseAs(partnersResponseSchema));
  const { partners } = await withDetailedCrashReport(LOGCRASH_TAGS.PARTNER_DATA, request);
  store.dispatch(Partner.updatePartners(partners));
  return partners;
}

async function fetchAndStoreBranches(url: string, partnercode: string): Promise<BranchRecord[]> {
  const request = _get(url).then(parseAs(branchesResponseSchema));
  const branches = await withDetailedCrashReport(LOGCRASH_TAGS.PARTNER_BRANCHES, request);
  store.dispatch(Partner.updatePartnersBranches(partnercode, branches));
  return branches;
}
