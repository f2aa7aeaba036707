import { toObjectEnum } from '@/core/values';

/** Where a file belongs, which decides how it is fetched and sent. */
export const CloudFilesTypes = toObjectEnum([
  'attachment',
  'id',
  'session',
  'order',
  'labresults',
  'prescription',
  'eloa',
  'orderfile',
  'profilepic',
  'orderpublicfile',
  'educ',
  'local',
]);

export type CloudFileType = keyof typeof CloudFilesTypes;

/** What kind of document a received file is. */
export const PageTypes = toObjectEnum([
  'attachment',
  'bodymap',
  'canvas',
  'customform',
  'image',
  'labtest',
  'medicalcertificate',
  'medicalclearance',
  'medicalhistory',
  'prescription',
  'text',
  'educ',
  '__labresults',
  'labpage',
]);

/** The page types that ask for a test. */
export const LabTestPageTypes: string[] = [PageTypes.labtest, PageTypes.labpage];

const withButtons: string[] = [PageTypes.attachment, PageTypes.image, PageTypes.labtest, PageTypes.prescription];

/** Whether medicines or tests can be ordered with such a file. */
export const allowedPageTypesForButtons = (pagetype = ''): boolean => withButtons.includes(pagetype);

/** "uploaded" is what the patient attached to a form from the phone. */
export const FILECARD_TYPES = toObjectEnum(['attachable', 'default', 'uploaded']);

/** What the card of every file of these kinds carries. */
export const extraFileCardAttributes = {
  labresults: { cloudFileType: CloudFilesTypes.labresults, pagetype: PageTypes.__labresults },
  educ: { cloudFileType: CloudFilesTypes.educ, pagetype: PageTypes.educ },
};
