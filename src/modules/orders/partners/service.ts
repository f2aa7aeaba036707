import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { ENDPOINTS } from '../endpoints';
import { Partner } from '../partnerSlice';
import { type BranchRecord, branchesReply, type PartnerRecord, partnersReply } from './replies';

type Wanted = {
  /** "hmo" for insurers, for instance; without it all of them. */
  type?: string;
  /** So old the known list may be, in minutes: 5 when missing. */
  overrideMinutes?: number;
};

/** The partners, from the store while it knows them freshly, else from the back end; by force always from there. */
export function getPartnerData(
  { type, overrideMinutes = 5, ...callbacks }: Wanted & Callbacks<PartnerRecord[]> = {},
  force = false,
): void {
  const { partners, partnersLastUpdated } = store.getState().Partner;
  const isStale = force || utc_isOverXMinutes(partnersLastUpdated, overrideMinutes);
  const work = isStale ? fetchPartners() : Promise.resolve(partners);
  settle(
    work.then((found) => filterPartnerData(type, found)),
    callbacks,
  );
}

/** Fetches the branches of the Devudor pharmacies into the store. */
export function getDevudorBranches(callbacks?: Callbacks<BranchRecord[]>): void {
  const fetch = async () => {
    const branches = await _get(ENDPOINTS.devudorBranches).then(readAs(branchesReply));
    store.dispatch(Partner.updatePartnersBranches('devudor', branches));
    return branches;
  };
  settle(reported('PARTNER_BRANCHES', fetch()), callbacks);
}

export const filterPartnerData = (type: string | undefined, partners: PartnerRecord[]): PartnerRecord[] =>
  type ? partners.filter(({ partnertype }) => partnertype === type) : partners;

async function fetchPartners(): Promise<PartnerRecord[]> {
  const { partners } = await reported('PARTNER_DATA', _get(ENDPOINTS.partners).then(readAs(partnersReply)));
  store.dispatch(Partner.updatePartners(partners));
  return partners;
}
