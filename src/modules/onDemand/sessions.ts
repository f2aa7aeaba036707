import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { addAmounts } from '@/core/money';
import type { DirectoryDoctor } from '@/modules/directory/types';

/** A period in which a doctor offers immediate online consultations. */
export type OnDemandSession = NonNullable<DirectoryDoctor['onDemandSession']>;

/** A consultation in one specialty that the doctor offers now, with its fees. The back end calls this a campaign. */
export type OnDemandConsultation = OnDemandSession['campaigns'][number];

/** The IDs of all campaigns for online consultations start with this text. */
const OnDemandVideoConsultCampaignID = 'ondemandvideoconsult';

const activeStatus = 1;

/** Whether the doctor is available now. */
export function hasValidODSession(session?: OnDemandSession): boolean {
  if (session?.status !== activeStatus) return false;
  return getCurrentTime().isBefore(toInstant(session.expirydate ?? ''));
}

const isOnlineConsultation = ({ campaignid = '' }: OnDemandConsultation): boolean =>
  campaignid.startsWith(OnDemandVideoConsultCampaignID);

export function getAvailableConsultation(session?: OnDemandSession): OnDemandConsultation | undefined {
  if (!session || !hasValidODSession(session)) return undefined;
  return session.campaigns.find(isOnlineConsultation);
}

/** Returns the fee in pesos, with the service charge. */
export function getConsultationFee({ services }: OnDemandConsultation): number | undefined {
  const { subtotal, service_charge } = services?.[0]?.fees?.[0] ?? {};
  return addAmounts(subtotal, service_charge);
}

export const findSessionClinic = (clinics: DirectoryDoctor['clinics'], session?: OnDemandSession) =>
  clinics?.find(({ clinicid }) => String(clinicid) === session?.clinicid);
