import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { readAs } from '@/core/replies/readAs';
import { reportedInDetail } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { PartnerCodes } from './constants';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { type BranchRecord, branchesReply, type PartnerRecord, partnersReply } from './replies';
import { Partner } from './slice';

/** The partners: as the store knows them, if it has for less than so many minutes, else from the back end. */
export async function getPartnerData(freshFor: number): Promise<PartnerRecord[]> {
  const { partners, partnersLastUpdated } = store.getState().Partner;
  return utc_isOverXMinutes(partnersLastUpdated, freshFor) ? fetchPartners() : partners;
}

/** Fetches the branches of the partner laboratory into the store; express bookings keep them under their own code. */
export const getVariroBranches = async (partnercode: string = PartnerCodes.variro) => ({
  partnercode,
  branches: await fetchBranches(ENDPOINTS.variroBranches, partnercode),
});

/** Fetches the branches of the Devudor pharmacies into the store. */
export const getDevudorBranches = () => fetchBranches(ENDPOINTS.devudorBranches, PartnerCodes.devudor);

/** Fetches all partners into the store. */
export async function fetchPartners(): Promise<PartnerRecord[]> {
  const { partners } = await reportedInDetail(
    LOGCRASH_TAGS.PARTNER_DATA,
    _get(ENDPOINTS.partners).then(readAs(partnersReply)),
  );
  store.dispatch(Partner.updatePartners(partners));
  return partners;
}

async function fetchBranches(address: string, partnercode: string): Promise<BranchRecord[]> {
  const branches = await reportedInDetail(LOGCRASH_TAGS.PARTNER_BRANCHES, _get(address).then(readAs(branchesReply)));
  store.dispatch(Partner.updatePartnersBranches(partnercode, branches));
  return branches;
}
