import { formatMoney } from '@/core/money';
import type { Clinic } from '@/modules/queueTokens/types';

const ClinicBookingFees = {
  NewPX_Physical: 'PhysicalNewPxBookingFee',
  OldPX_Physical: 'PhysicalOldPxBookingFee',
  Senior_Physical: 'PhysicalSeniorBookingFee',
  PWD_Physical: 'PhysicalPwdBookingFee',
  NewPX_Online: 'OnlineNewPxBookingFee',
  OldPX_Online: 'OnlineOldPxBookingFee',
  Senior_Online: 'OnlineSeniorBookingFee',
  PWD_Online: 'OnlinePwdBookingFee',
} as const;

const ConsultationFees__KEYS = Object.values(ClinicBookingFees);

type Fees = Pick<Clinic, (typeof ConsultationFees__KEYS)[number]>;

/** The lowest and the highest fee of a clinic; empty when it names none. */
function getConsultationFeeArray(clinic: Fees): number[] {
  const fees = ConsultationFees__KEYS.flatMap((key) => clinic[key] || []);
  return fees.length ? [Math.min(...fees), Math.max(...fees)] : [];
}

/** "₱500.00 - 1,500.00" */
const formatConsultationFeeRange = ([lowest, highest]: number[]): string =>
  lowest === highest ? formatMoney(lowest) : `${formatMoney(lowest)} - ${formatMoney(highest, '')}`;

export const formatFeeRange = (clinic: Fees): string => formatConsultationFeeRange(getConsultationFeeArray(clinic));
