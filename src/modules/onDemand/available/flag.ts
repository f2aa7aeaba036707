import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import {
  dictionaryOf,
  fallback,
  type Infer,
  id,
  listOf,
  number,
  objectOf,
  optional,
  text,
  textOrNumber,
} from '@/core/schemas/schema';

const specialtySchema = objectOf({
  id,
  title: fallback(text, ''),
  /** The ID of the campaign that the specialty's doctors belong to. Required: `undefined` drops the specialty. */
  odBookingID: (value) => id(value) || undefined,
  imageURL: optional(text),
  imageStyle: optional(dictionaryOf(textOrNumber)),
  /** The names of the specialty in the doctor directory, for "Book for Later". */
  specializations: fallback(listOf(text), [] as string[]),
});
export type ODSpecialty = Infer<typeof specialtySchema>;

export function useODSpecialtiesList(): ODSpecialty[] {
  const flagValue = useFeatureFlagSelector((flags) => flags.app_vxodconfig?.ODSpecialties);
  return useMemo(() => listOf(specialtySchema)(flagValue) ?? [], [flagValue]);
}

export const useODBannerTagText = () => useFeatureFlagSelector((flags) => text(flags.app_vxodconfig?.ODBannerTagText));

export const useODDoctorPreviewCount = () =>
  useFeatureFlagSelector((flags) => number(flags.app_vxodconfig?.ODDoctorPreviewCount) ?? 5);

export const useODDoctorFetchLimit = () =>
  useFeatureFlagSelector((flags) => number(flags.app_vxodconfig?.ODDoctorFetchLimit) ?? 20);
