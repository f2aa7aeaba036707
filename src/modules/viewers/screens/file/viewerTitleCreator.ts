import { CloudFilesTypes } from '@/modules/files/kinds';
import { getTitle, getTitleHeader } from '@/modules/files/titles';
import type { Doctor } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { ViewerParams } from '../../types';

export function viewerTitleCreator(file: ViewerParams, doctor?: Doctor): string {
  const isFromDoctor = doctor && file.sender !== 'patient';
  if (!isFromDoctor) return getAttachmentTitle(file);
  const { cloudFileType, titleHeader } = file;
  if (cloudFileType === CloudFilesTypes.labresults) return titleHeader ?? '';
  const isOpenedFromPharmacy = file.__sourceRequest === 'Pharmacy/PrescriptionsList';
  if (isOpenedFromPharmacy && file.defaultTitle) return `From Dr. ${doctor.name}`;
  // A provider is an organisation, such as a laboratory.
  const doctorName = doctor.provider ? doctor.name : `Dr. ${doctor.lastname}`;
  return getTitle(titleHeader || getTitleHeader(file), doctorName);
}

function getAttachmentTitle({ cloudFileType, itemtype }: ViewerParams): string {
  if (cloudFileType === CloudFilesTypes.prescription) return Language.get('txt195');
  const isIDCard = cloudFileType === CloudFilesTypes.id;
  // For example "ID Front".
  const cardSide = isIDCard ? itemtype : undefined;
  return `Attached ${cardSide || 'File'}`;
}
