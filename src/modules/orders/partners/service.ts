import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { readAs } from '@/core/requests/readAs';
import { reportedInDetail } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { resultReply } from '@/core/requests/results';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { PartnerCodes } from './constants';
import { ENDPOINTS, LOGCRASH_TAGS } from './endpoints';
import { type BranchRecord, branchesReply, type PartnerRecord, partnersReply } from './replies';
import { Partner } from './slice';

type Wanted = {
  /** "hmo" for insurers, for instance; without it all of them. */
  type?: string;
  /** So old the known list may be, in minutes: 5 when missing. */
  overrideMinutes?: number;
};

/**
 * The partners: at once while the store knows them freshly, else, and by force, from the back end. `catch` gets what
 * was wrong with the reply, if there was one.
 */
export function getPartnerData(
  { type, overrideMinutes = 5, ...callbacks }: Wanted & Callbacks<PartnerRecord[], string | undefined> = {},
  force = false,
): void {
  const { partners, partnersLastUpdated } = store.getState().Partner;
  if (force || utc_isOverXMinutes(partnersLastUpdated, overrideMinutes)) {
    const fetching = fetchPartners().then((found) => filterPartnerData(type, found));
    settle(fetching, { ...callbacks, catch: (failure) => callbacks.catch?.(reasonOf(failure)) });
    return;
  }
  callbacks.success?.(filterPartnerData(type, partners));
  callbacks.any?.();
  callbacks.finally?.();
}

const filterPartnerData = (type: string | null | undefined, partners: PartnerRecord[]): PartnerRecord[] =>
  type ? partners.filter(({ partnertype }) => partnertype === type) : partners;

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

function reasonOf({ _message, status, data }: RequestFailure): string | undefined {
  const { BAD_RESPONSE, NON_200, NO_DATA, RESULT_NOT_1, NON_ARRAY } = COMMON_TAG_MESSAGES;
  if (_message !== BAD_RESPONSE) return;
  if (status !== 200) return `${NON_200} - ${status}`;
  if (!data) return NO_DATA;
  const result = resultReply(data)?.result;
  return result === 1 ? NON_ARRAY : `${RESULT_NOT_1} - ${result}`;
}
