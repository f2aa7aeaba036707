import { Language } from '@/texts/Language';

import type { ReceivedFile } from './replies';

/** What the kinds of files are called. */
export const TitleHeaders: Record<string, string> = {
  attachment: 'Attachment',
  bodymap: 'Body Map',
  canvas: 'Canvas',
  customform: 'Form',
  educ: 'Educational Material',
  image: 'Image',
  labtest: 'Lab Request',
  medicalcertificate: 'Medical Certificate',
  medicalclearance: 'Medical Clearance',
  medicalhistory: 'Medical History',
  prescription: 'Prescription',
  text: 'Text',
  pxreferralletter: 'Referral',
  __labresults: Language.get('txt041'),
};

/** What a file is called: its form's own name, or the one that stands first in a message of four parts. */
export function getTitleHeader({ pagetype = '', customform, msg }: ReceivedFile): string {
  const kind = TitleHeaders[pagetype] ?? 'File';
  if (pagetype === '__labresults') return kind;
  if (pagetype === 'customform' && customform) return customform.trim();
  const parts = msg?.split(' - ') ?? [];
  return ((parts.length >= 4 && parts[0]) || kind).trim();
}

export const getTitle = (header: string, doctorName = ''): string => `${header} from ${doctorName}`;
