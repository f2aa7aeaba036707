import { EMPTY_VALUES } from '@/core/values';

import type { Appointment, RequirementsInfo } from '../types';

/**
 * Counts the documents that the clinic asks for before an appointment. The result contains three totals (`length`,
 * `required` and `submitted`), and the count of each document type. Requirements without an ID are ignored.
 */
export function requirementsDocumentsExtractor(requirements: Appointment['requirements']): RequirementsInfo {
  const hasID = !!requirements?.rrid;
  if (!hasID) return EMPTY_VALUES.object;
  const { documents } = requirements;
  const counts: RequirementsInfo = {
    length: documents.length,
    required: documents.filter(({ required }) => required).length,
    submitted: documents.filter(({ submitted }) => submitted).length,
  };
  for (const { doctype: documentType } of documents) {
    const previousCount = counts[documentType] ?? 0;
    counts[documentType] = previousCount + 1;
  }
  return counts;
}
