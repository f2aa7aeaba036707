import type { ProgrammeCoupon } from '../programmeCoupons';

type ProgrammeCheck = (programid?: string) => boolean;

const createProgrammeCheck =
  (...programIds: string[]): ProgrammeCheck =>
  (programid = '') =>
    programIds.includes(programid);

type Coupons = ProgrammeCoupon[] | null;

const hasCouponOfProgramme = (coupons: Coupons | undefined, isProgramme: ProgrammeCheck): boolean =>
  Array.isArray(coupons) && coupons.some(({ programid }) => isProgramme(programid));

/** Recognises the ids of the weight-management programme. */
export const isSaxenda = createProgrammeCheck('646e1989f12476befeccb52f', '64119104f4715eb4059522ae');

/** Recognises the ids of programmes for free samples. */
const isTryIt = createProgrammeCheck(
  '60ace280561db2b10b21a08d',
  '60938ea1262675b262cd0c0f',
  '608fad35790638e6ad9e6f60',
  '609004f2a5646b474e901e10',
  '608906f5696413d8cec9147f',
  '608fdce62556530ef62a81a8',
  '611135e9556efedde2720f86',
);

/** Recognises the ids of the glucose-sensor programme. */
export const isFSLE = createProgrammeCheck('64955dffa01dccef1b315d33', '64d0ec480a6df35598e72c69');
/** Recognises the glucose-sensor programme's educational material by its id. */
export const isEducMaterialFSLE = createProgrammeCheck('9e037ef8-de98-4939-82ec-6d7dce14d60b');

export const hasSaxenda = (coupons?: Coupons) => hasCouponOfProgramme(coupons, isSaxenda);
export const hasTryIt = (coupons?: Coupons) => hasCouponOfProgramme(coupons, isTryIt);
export const hasFSLE = (coupons?: Coupons) => hasCouponOfProgramme(coupons, isFSLE);
