import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { addAmounts } from '@/core/money';
import type { DirectoryDoctor } from '@/modules/directory/types';

/** A doctor's offer to take on-demand consultations, until its `expirydate`. */
export type ODSession = NonNullable<DirectoryDoctor['onDemandSession']>;
/** The services and fees of an offer. */
export type ODCampaign = ODSession['campaigns'][number];

const OnDemandVideoConsultCampaignID = 'ondemandvideoconsult';

export const hasValidODSession = (session?: ODSession): boolean =>
  session?.status === 1 && getCurrentTime().isBefore(toInstant(session.expirydate ?? ''));

const isVideoConsultCampaign = ({ campaignid = '' }: ODCampaign): boolean =>
  campaignid.startsWith(OnDemandVideoConsultCampaignID);

/** The campaign for consulting the doctor right now, if the doctor is available. */
export const getActiveCampaign = (session?: ODSession): ODCampaign | undefined =>
  hasValidODSession(session) ? session?.campaigns.find(isVideoConsultCampaign) : undefined;

export function getCampaignFee({ services }: ODCampaign): number | undefined {
  const { subtotal, service_charge } = services?.[0]?.fees?.[0] ?? {};
  return addAmounts(subtotal, service_charge);
}

export const findSessionClinic = (clinics: DirectoryDoctor['clinics'], session?: ODSession) =>
  clinics?.find(({ clinicid }) => String(clinicid) === session?.clinicid);
