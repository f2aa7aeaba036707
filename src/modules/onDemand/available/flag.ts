import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import {
  dictionaryOf,
  fallback,
  type Infer,
  id,
  listOf,
  objectOf,
  optional,
  id as parseID,
  number as parseNumber,
  text as parseText,
  text,
  textOrNumber,
} from '@/core/schemas/schema';

const specialtySchema = objectOf({
  id,
  title: fallback(text, ''),
  /** The specialty's campaign ID, by which the directory finds its available doctors. An empty ID is invalid. */
  odBookingID: (value) => parseID(value) || undefined,
  imageURL: optional(text),
  /** An additional style of the image while no doctor of the specialty is available. */
  imageStyle: optional(dictionaryOf(textOrNumber)),
  /** The names of the specialty in the doctor directory. */
  specializations: fallback(listOf(text), [] as string[]),
});
export type ODSpecialty = Infer<typeof specialtySchema>;

/** Returns the specialties in which patients can consult a doctor immediately. */
export function useODSpecialtiesList(): ODSpecialty[] {
  const flagValue = useFeatureFlagSelector((flags) => flags.app_vxodconfig?.ODSpecialties);
  return useMemo(() => listOf(specialtySchema)(flagValue) ?? [], [flagValue]);
}

export const useODBannerTagText = () =>
  useFeatureFlagSelector((flags) => parseText(flags.app_vxodconfig?.ODBannerTagText));

export const useODDoctorPreviewCount = () =>
  useFeatureFlagSelector((flags) => parseNumber(flags.app_vxodconfig?.ODDoctorPreviewCount) ?? 5);

/**
 * Returns how many doctors of a specialty the app fetches. The default is 10, as in `State_FeatureFlags`. The 20 only
 * applies if the flag service sends `app_vxodconfig` without a limit.
 */
export const useODDoctorFetchLimit = () =>
  useFeatureFlagSelector((flags) => parseNumber(flags.app_vxodconfig?.ODDoctorFetchLimit) ?? 20);
