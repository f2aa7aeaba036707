import { CloudFilesTypes } from '@/modules/files/kinds';
import { getTitle, getTitleHeader } from '@/modules/files/titles';
import type { Doctor } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { ViewerParams } from '../../types';

export function viewerTitleCreator(file: ViewerParams, doctor?: Doctor): string {
  const { cloudFileType, titleHeader } = file;
  if (!doctor || file.sender === 'patient') {
    if (cloudFileType === CloudFilesTypes.prescription) return Language.get('txt195');
    return `Attached ${(cloudFileType === CloudFilesTypes.id && file.itemtype) || 'File'}`;
  }
  if (cloudFileType === CloudFilesTypes.labresults) return titleHeader ?? '';
  if (file.__sourceRequest === 'Pharmacy/PrescriptionsList' && file.defaultTitle) return `From Dr. ${doctor.name}`;
  return getTitle(titleHeader || getTitleHeader(file), doctor.provider ? doctor.name : `Dr. ${doctor.lastname}`);
}
