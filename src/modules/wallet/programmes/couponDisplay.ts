import { Theme } from '@/components/theme/Theme';
import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import type { TokenObject } from '@/core/tokenObject';
import type { DoctorPatientsListState } from '@/modules/queueTokens/types';

import { type ProgrammeCoupon, RedeemableStatus } from '../coupons';

const StatusPriorityValue: Record<string, number> = { expired: 1, availed_max: 2, availed: 3, issued: 4 };

/** What can still be used comes first; among equals, what is nearest to today, past or future. */
export function sortByNearestCoupons(a: ProgrammeCoupon, b: ProgrammeCoupon): number {
  const priorityOf = ({ status = '' }: ProgrammeCoupon) => StatusPriorityValue[status] ?? 0;
  const now = instantNow();
  const distanceOf = ({ availmentdate, expirydate }: ProgrammeCoupon) => {
    const date = availmentdate || expirydate;
    return date ? Math.abs(toInstant(date).diff(now)) : Number.MAX_SAFE_INTEGER;
  };
  return priorityOf(b) - priorityOf(a) || distanceOf(a) - distanceOf(b);
}

/** The coupons of several patient records, each with the names of its doctor and patient. @unused */
export const createMergedCoupons = (
  records?: (TokenObject | undefined)[],
  coupons?: Record<string, ProgrammeCoupon[]>,
  known?: Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>,
) =>
  (records ?? [])
    .flatMap((record) => {
      const entry = record && known?.data[record.token];
      if (!entry) return [];
      const doctorName = known?.doctors[entry.doctor]?.displayname;
      const patientName = known?.patients[entry.patient]?.displayname;
      return coupons?.[record.token]?.map((coupon) => ({ ...coupon, doctorName, patientName })) ?? [];
    })
    .sort(sortByNearestCoupons);

const availed = { xClass: ['_bodyMedium', 'textCenter'], style: { color: Theme.Colors.brand.purple } } as const;

/** A coupon's line with a date: `leading`, then `date`. @unused */
export function getDateDisplayInfo({ status, availmentdate, expirydate }: ProgrammeCoupon) {
  const written = (date?: string) => (date ? toInstant(date).format(dateFormat) : undefined);
  if (status === RedeemableStatus.availed) return { ...availed, leading: 'Redeemed on ', date: written(availmentdate) };
  if (status === RedeemableStatus.availed_max) {
    return { ...availed, leading: 'Maximum Number of Availment Reached.\nRedeemed on ', date: written(availmentdate) };
  }
  const isExpired = status === RedeemableStatus.expired;
  return {
    xClass: ['_bodyMedium', isExpired ? 'italicRed' : 'labelColor', 'textCenter'] as const,
    leading: isExpired ? 'Expired on ' : 'Valid until ',
    date: written(expirydate),
  };
}

/** What the patient shows at the counter, as in "0007 0305 R1". Its day is the one in UTC, as the pharmacy has it. */
export const displayCombinedCode = ({ availmentcode, availmentdate, redemptioncode }: ProgrammeCoupon): string =>
  availmentcode && availmentdate && redemptioncode
    ? `${availmentcode.padStart(4, '0')} ${toInstant(availmentdate).format('MMDD')} ${redemptioncode}`
    : '';
