import { getOwnEntry, toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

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

/** A view of My Files, beside that of all files. */
export type FileGroup = 'prescriptions' | 'labTests';

type FileKind = {
  /** Null for "File". */
  title: string | null;
  drawing: 'document' | 'labRequest' | 'prescription';
  group: FileGroup;
  /**
   * What can be ordered with it: the button on its card, under the opened file and in a chat. "ask" leaves it to the
   * patient which of the two; "both" has a button for each, for which only the opened file has room.
   */
  orders: 'medicines' | 'tests' | 'ask' | 'both' | null;
};

const toRead = { drawing: 'document', group: 'prescriptions', orders: null } as const;

/** All that tells one kind of document from another. */
const fileKinds = {
  attachment: { ...toRead, title: 'Attachment', orders: 'ask' },
  bodymap: { ...toRead, title: 'Body Map' },
  canvas: { ...toRead, title: 'Canvas' },
  customform: { ...toRead, title: 'Form', orders: 'both' },
  image: { ...toRead, title: 'Image', orders: 'ask' },
  labtest: { title: 'Lab Request', drawing: 'labRequest', group: 'labTests', orders: 'tests' },
  medicalcertificate: { ...toRead, title: 'Medical Certificate' },
  medicalclearance: { ...toRead, title: 'Medical Clearance' },
  medicalhistory: { ...toRead, title: 'Medical History' },
  prescription: { title: 'Prescription', drawing: 'prescription', group: 'prescriptions', orders: 'medicines' },
  text: { ...toRead, title: 'Text' },
  educ: { ...toRead, title: 'Educational Material' },
  __labresults: {
    ...toRead,
    get title() {
      return Language.get('txt041');
    },
  },
  labpage: { ...toRead, title: null, group: 'labTests' },
  pxreferralletter: { ...toRead, title: 'Referral' },
} satisfies Record<string, FileKind>;

type PageType = keyof typeof fileKinds;

/** What kind of document a received file is. */
export const PageTypes = toObjectEnum(Object.keys(fileKinds) as PageType[]);

const unknownKind: FileKind = { ...toRead, title: null };

export const getFileKind = (pagetype?: string) => getOwnEntry<FileKind>(fileKinds, pagetype) ?? unknownKind;

/** The page types that ask for a test. */
export const LabTestPageTypes: string[] = Object.keys(fileKinds).filter(
  (type) => getFileKind(type).group === 'labTests',
);

/** Whether medicines or tests can be ordered with such a file by one button. */
export const allowedPageTypesForButtons = (pagetype?: string): boolean =>
  ['medicines', 'tests', 'ask'].includes(getFileKind(pagetype).orders ?? '');

/** "uploaded" is what the patient attached to a form from the phone. */
export const FILECARD_TYPES = toObjectEnum(['attachable', 'default', 'uploaded']);

/** What the card of every file of these kinds carries. */
export const extraFileCardAttributes = {
  labresults: { cloudFileType: CloudFilesTypes.labresults, pagetype: PageTypes.__labresults },
  educ: { cloudFileType: CloudFilesTypes.educ, pagetype: PageTypes.educ },
};
