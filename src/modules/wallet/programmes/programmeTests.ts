import type { ProgrammeCoupon } from '../coupons';

type Test = (programid?: string) => boolean;

const oneOf =
  (...ids: string[]): Test =>
  (id = '') =>
    ids.includes(id);

const someOf = (test: Test) => (coupons?: ProgrammeCoupon[] | null) =>
  Array.isArray(coupons) && coupons.some(({ programid }) => test(programid));

/** The weight-management programme. */
export const isSaxenda = oneOf('646e1989f12476befeccb52f', '64119104f4715eb4059522ae');

/** Free samples. */
const isTryIt = oneOf(
  '60ace280561db2b10b21a08d',
  '60938ea1262675b262cd0c0f',
  '608fad35790638e6ad9e6f60',
  '609004f2a5646b474e901e10',
  '608906f5696413d8cec9147f',
  '608fdce62556530ef62a81a8',
  '611135e9556efedde2720f86',
);

/** The glucose-sensor programme, and its own educational material. */
export const isFSLE = oneOf('64955dffa01dccef1b315d33', '64d0ec480a6df35598e72c69');
export const isEducMaterialFSLE = oneOf('9e037ef8-de98-4939-82ec-6d7dce14d60b');

export const hasSaxenda = someOf(isSaxenda);
export const hasTryIt = someOf(isTryIt);
export const hasFSLE = someOf(isFSLE);
