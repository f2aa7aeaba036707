import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { addAmounts } from '@/core/money';
import type { DirectoryDoctor } from '@/modules/directory/types';

/** A doctor's offer to consult patients online immediately. Ends at its `expirydate`. */
export type OnDemandSession = NonNullable<DirectoryDoctor['onDemandSession']>;

/**
 * The doctor's fees in one specialty. In the back end, each specialty with on-demand doctors is a campaign. An
 * `OnDemandSession` contains the campaigns of its doctor.
 */
export type OnDemandCampaign = OnDemandSession['campaigns'][number];

/** The IDs of all campaigns for online consultations start with this text. */
const OnDemandVideoConsultCampaignID = 'ondemandvideoconsult';

/** The `status` of a session while the doctor accepts bookings. */
const activeStatus = 1;

/** Whether the doctor is available now. */
export function hasValidODSession(session?: OnDemandSession): boolean {
  if (session?.status !== activeStatus) return false;
  return getCurrentTime().isBefore(toInstant(session.expirydate ?? ''));
}

const isVideoConsultCampaign = ({ campaignid = '' }: OnDemandCampaign): boolean =>
  campaignid.startsWith(OnDemandVideoConsultCampaignID);

/**
 * Returns the campaign with the doctor's fee for an online consultation, or `undefined` if the doctor isn't available.
 */
export const getActiveCampaign = (session?: OnDemandSession): OnDemandCampaign | undefined =>
  hasValidODSession(session) ? session?.campaigns.find(isVideoConsultCampaign) : undefined;

/** Returns the total of the first fee of the campaign's first service, in pesos. */
export function getCampaignFee({ services }: OnDemandCampaign): number | undefined {
  const { subtotal, service_charge } = services?.[0]?.fees?.[0] ?? {};
  return addAmounts(subtotal, service_charge);
}

export const findSessionClinic = (clinics: DirectoryDoctor['clinics'], session?: OnDemandSession) =>
  clinics?.find(({ clinicid }) => String(clinicid) === session?.clinicid);
