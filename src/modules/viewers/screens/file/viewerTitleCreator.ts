/*
 * Chooses a file's title by going through the cases in a fixed order, where the first match wins.
 * Files without a doctor get a title from their type, and the others combine a header with the
 * doctor's name unless an earlier case applies.
 */
import { CloudFilesTypes } from '@/modules/files/kinds';
import { getTitle, getTitleHeader } from '@/modules/files/titles';
import type { Doctor } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { ViewerParams } from '../../types';

export function viewerTitleCreator(file: ViewerParams, doctor?: Doctor): string {
  // A file with an undefined `sender` counts as the doctor's, provided that a doctor is known.
  const isFromDoctor = doctor && file.sender !== 'patient';
  if (!isFromDoctor) return getTitleWithoutDoctor(file);
  const { cloudFileType, titleHeader, defaultTitle: shouldShowOnlyDoctor } = file;
  if (cloudFileType === CloudFilesTypes.labresults) return titleHeader ?? '';
  const isOpenedFromPharmacy = file.__sourceRequest === 'Pharmacy/PrescriptionsList';
  if (isOpenedFromPharmacy && shouldShowOnlyDoctor) return `From Dr. ${doctor.name}`;
  // A provider is an organisation, such as a laboratory.
  const doctorName = doctor.provider ? doctor.name : `Dr. ${doctor.lastname}`;
  return getTitle(titleHeader || getTitleHeader(file), doctorName);
}

function getTitleWithoutDoctor({ cloudFileType, itemtype }: ViewerParams): string {
  if (cloudFileType === CloudFilesTypes.prescription) return Language.get('txt195');
  const isIDCard = cloudFileType === CloudFilesTypes.id;
  // For example "ID Front".
  const cardSide = isIDCard ? itemtype : undefined;
  // An ID card without an `itemtype` becomes "Attached File", like other files.
  return `Attached ${cardSide || 'File'}`;
}
