import { Theme } from '@/components/theme/Theme';
import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import type { TokenObject } from '@/core/tokenObject';
import type { DoctorPatientsListState } from '@/modules/queueTokens/types';

import { type ProgrammeCoupon, RedeemableStatus } from '../coupons';

const StatusPriorityValue: Record<string, number> = { expired: 1, availed_max: 2, availed: 3, issued: 4 };

/** Sorts by status, usable coupons first, and then by the time between now and the date of use or expiry. */
export function sortByNearestCoupons(a: ProgrammeCoupon, b: ProgrammeCoupon): number {
  const now = getCurrentTime();
  const getPriority = ({ status = '' }: ProgrammeCoupon) => StatusPriorityValue[status] ?? 0;
  const getTimeDistance = ({ availmentdate, expirydate }: ProgrammeCoupon) => {
    const date = availmentdate || expirydate;
    return date ? Math.abs(toInstant(date).diff(now)) : Number.MAX_SAFE_INTEGER;
  };
  return getPriority(b) - getPriority(a) || getTimeDistance(a) - getTimeDistance(b);
}

/** Merges the coupons of several patient records, and adds the names of doctor and patient to each. @unused */
export const createMergedCoupons = (
  records?: (TokenObject | undefined)[],
  couponsByToken?: Record<string, ProgrammeCoupon[]>,
  doctorPatients?: Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>,
) =>
  (records ?? [])
    .flatMap((record) => {
      const entry = record && doctorPatients?.data[record.token];
      if (!entry) return [];
      const doctorName = doctorPatients?.doctors[entry.doctor]?.displayname;
      const patientName = doctorPatients?.patients[entry.patient]?.displayname;
      const coupons = couponsByToken?.[record.token] ?? [];
      return coupons.map((coupon) => ({ ...coupon, doctorName, patientName }));
    })
    .sort(sortByNearestCoupons);

const availedStyle = { xClass: ['_bodyMedium', 'textCenter'], style: { color: Theme.Colors.brand.purple } } as const;
const expiredStyle = { xClass: ['_bodyMedium', 'italicRed', 'textCenter'] } as const;
const validStyle = { xClass: ['_bodyMedium', 'labelColor', 'textCenter'] } as const;

/** Returns the styles, the `leading` text and the date of the line that shows when a coupon was used or expires. @unused */
export function getDateDisplayInfo({ status, availmentdate, expirydate }: ProgrammeCoupon) {
  const formatDate = (date?: string) => (date ? toInstant(date).format(dateFormat) : undefined);
  switch (status) {
    case RedeemableStatus.availed:
      return { ...availedStyle, leading: 'Redeemed on ', date: formatDate(availmentdate) };
    case RedeemableStatus.availed_max:
      return {
        ...availedStyle,
        leading: 'Maximum Number of Availment Reached.\nRedeemed on ',
        date: formatDate(availmentdate),
      };
    case RedeemableStatus.expired:
      return { ...expiredStyle, leading: 'Expired on ', date: formatDate(expirydate) };
    default:
      return { ...validStyle, leading: 'Valid until ', date: formatDate(expirydate) };
  }
}

/** The code that the patient shows at the pharmacy, such as "0007 0305 R1". Its date is in UTC, as pharmacies expect. */
export function displayCombinedCode({ availmentcode, availmentdate, redemptioncode }: ProgrammeCoupon): string {
  if (!availmentcode || !availmentdate || !redemptioncode) return '';
  const monthAndDay = toInstant(availmentdate).format('MMDD');
  return `${availmentcode.padStart(4, '0')} ${monthAndDay} ${redemptioncode}`;
}
