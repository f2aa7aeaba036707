import { Theme } from '@/components/theme/Theme';
import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import type { TokenObject } from '@/core/tokenObject';
import type { DoctorPatientsListState } from '@/modules/queueTokens/types';

import { type ProgrammeCoupon, RedeemableStatus } from '../programmeCoupons';

/** Coupons with a higher number come first in a list. */
const StatusPriorityValue: Record<string, number> = { expired: 1, availed_max: 2, availed: 3, issued: 4 };

/** Sorts coupons by status, usable ones first, and then by how near their date is to today. */
export function sortByNearestCoupons(a: ProgrammeCoupon, b: ProgrammeCoupon): number {
  const currentTime = getCurrentTime();
  const getPriority = ({ status = '' }: ProgrammeCoupon) => StatusPriorityValue[status] ?? 0;
  const getTimeDistance = ({ availmentdate: redemptionDate, expirydate }: ProgrammeCoupon) => {
    const date = redemptionDate || expirydate;
    return date ? Math.abs(toInstant(date).diff(currentTime)) : Number.MAX_SAFE_INTEGER;
  };
  const priorityDifference = getPriority(b) - getPriority(a);
  return priorityDifference || getTimeDistance(a) - getTimeDistance(b);
}

/**
 * Merges the coupons of several patient records into one list, and adds the names of the doctor and the patient to each
 * coupon. A patient record contains the patient's data at one doctor. @unused
 */
export function createMergedCoupons(
  patientRecords: (TokenObject | undefined)[] = [],
  couponsByToken: Record<string, ProgrammeCoupon[]> = {},
  doctorPatients?: Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>,
) {
  const coupons = patientRecords.flatMap((patientRecord) => {
    const recordDetails = patientRecord && doctorPatients?.data[patientRecord.token];
    if (!recordDetails) return [];
    const doctorName = doctorPatients?.doctors[recordDetails.doctor]?.displayname;
    const patientName = doctorPatients?.patients[recordDetails.patient]?.displayname;
    const couponsOfRecord = couponsByToken[patientRecord.token] ?? [];
    return couponsOfRecord.map((coupon) => ({ ...coupon, doctorName, patientName }));
  });
  return coupons.sort(sortByNearestCoupons);
}

const redeemedStyle = { xClass: ['_bodyMedium', 'textCenter'], style: { color: Theme.Colors.brand.purple } } as const;
const expiredStyle = { xClass: ['_bodyMedium', 'italicRed', 'textCenter'] } as const;
const validStyle = { xClass: ['_bodyMedium', 'labelColor', 'textCenter'] } as const;

/**
 * Returns the line that says when a coupon was used or expires: its styles, the `leading` text before the date, and the
 * date. @unused
 */
export function getDateDisplayInfo({ status, availmentdate: redemptionDate, expirydate }: ProgrammeCoupon) {
  const formatDate = (date?: string) => (date ? toInstant(date).format(dateFormat) : undefined);
  switch (status) {
    case RedeemableStatus.availed:
      return { ...redeemedStyle, leading: 'Redeemed on ', date: formatDate(redemptionDate) };
    case RedeemableStatus.availed_max:
      return {
        ...redeemedStyle,
        leading: 'Maximum Number of Availment Reached.\nRedeemed on ',
        date: formatDate(redemptionDate),
      };
    case RedeemableStatus.expired:
      return { ...expiredStyle, leading: 'Expired on ', date: formatDate(expirydate) };
    default:
      return { ...validStyle, leading: 'Valid until ', date: formatDate(expirydate) };
  }
}

/**
 * Returns the code that the patient shows at the pharmacy, such as "0007 0305 R1". "0305" is the month and day of use
 * in UTC, because pharmacies expect that.
 */
export function displayCombinedCode(coupon: ProgrammeCoupon): string {
  const { availmentcode, availmentdate: redemptionDate, redemptioncode } = coupon;
  if (!availmentcode || !redemptionDate || !redemptioncode) return '';
  const monthAndDay = toInstant(redemptionDate).format('MMDD');
  return `${availmentcode.padStart(4, '0')} ${monthAndDay} ${redemptioncode}`;
}
