import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import {
  id,
  listOf,
  number,
  optional,
  or,
  recordOf,
  type Shaped,
  tableOf,
  text,
  textOrNumber,
} from '@/core/replies/shapes';

const specialty = recordOf({
  id,
  title: or(text, ''),
  /** The campaign whose doctors it lists. */
  odBookingID: (given) => id(given) || undefined,
  imageURL: optional(text),
  imageStyle: optional(tableOf(textOrNumber)),
  /** What the directory calls it, for a booking at a later time. */
  specializations: or(listOf(text), [] as string[]),
});
export type ODSpecialty = Shaped<typeof specialty>;

export function useODSpecialtiesList(): ODSpecialty[] {
  const given = useFeatureFlagSelector((flags) => flags.app_vxodconfig?.ODSpecialties);
  return useMemo(() => listOf(specialty)(given) ?? [], [given]);
}

export const useODBannerTagText = () => useFeatureFlagSelector((flags) => text(flags.app_vxodconfig?.ODBannerTagText));

export const useODDoctorPreviewCount = () =>
  useFeatureFlagSelector((flags) => number(flags.app_vxodconfig?.ODDoctorPreviewCount) ?? 5);

export const useODDoctorFetchLimit = () =>
  useFeatureFlagSelector((flags) => number(flags.app_vxodconfig?.ODDoctorFetchLimit) ?? 20);
