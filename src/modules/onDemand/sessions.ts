import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { sumOf } from '@/core/money';
import type { DirectoryDoctor } from '@/modules/directory/types';

export type ODSession = NonNullable<DirectoryDoctor['onDemandSession']>;
export type ODCampaign = ODSession['campaigns'][number];

const OnDemandVideoConsultCampaignID = 'ondemandvideoconsult';

export const hasValidODSession = (session?: ODSession): boolean =>
  session?.status === 1 && instantNow().isBefore(toInstant(session.expirydate ?? ''));

const hasODCampaign = ({ campaignid = '' }: ODCampaign): boolean =>
  campaignid.startsWith(OnDemandVideoConsultCampaignID);

/** The campaign under which a doctor can be consulted right now, if there is one. */
export const campaignNow = (session?: ODSession): ODCampaign | undefined =>
  hasValidODSession(session) ? session?.campaigns.find(hasODCampaign) : undefined;

export function feeOfCampaign({ services }: ODCampaign): number | undefined {
  const { subtotal, service_charge } = services?.[0]?.fees?.[0] ?? {};
  return sumOf(subtotal, service_charge);
}

export const clinicOfSession = (clinics: DirectoryDoctor['clinics'], session?: ODSession) =>
  clinics?.find(({ clinicid }) => String(clinicid) === session?.clinicid);
