import { getValueByKey, toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

/** The type of a file decides which endpoints fetch and upload it. */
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

/** The views of My Files that show only a part of the files, except the view for educational materials. */
export type FileGroup = 'prescriptions' | 'labTests';

type FileKind = {
  /** If this is null, the file is called "File". */
  title: string | null;
  icon: 'document' | 'labRequest' | 'prescription';
  group: FileGroup;
  /**
   * What the patient can order with the file.
   *
   * - "medicinesOrTests": one button. The patient then chooses between medicines and tests.
   * - "medicinesAndTests": one button for medicines and one for tests.
   */
  orderableItems: 'medicines' | 'tests' | 'medicinesOrTests' | 'medicinesAndTests' | null;
};

const documentKind = { icon: 'document', group: 'prescriptions', orderableItems: null } as const;

/** The kinds of files, by the `pagetype` that the back end returns for a file. */
const fileKinds = {
  attachment: { ...documentKind, title: 'Attachment', orderableItems: 'medicinesOrTests' },
  bodymap: { ...documentKind, title: 'Body Map' },
  canvas: { ...documentKind, title: 'Canvas' },
  customform: { ...documentKind, title: 'Form', orderableItems: 'medicinesAndTests' },
  image: { ...documentKind, title: 'Image', orderableItems: 'medicinesOrTests' },
  labtest: { title: 'Lab Request', icon: 'labRequest', group: 'labTests', orderableItems: 'tests' },
  medicalcertificate: { ...documentKind, title: 'Medical Certificate' },
  medicalclearance: { ...documentKind, title: 'Medical Clearance' },
  medicalhistory: { ...documentKind, title: 'Medical History' },
  prescription: { title: 'Prescription', icon: 'prescription', group: 'prescriptions', orderableItems: 'medicines' },
  text: { ...documentKind, title: 'Text' },
  educ: { ...documentKind, title: 'Educational Material' },
  __labresults: {
    ...documentKind,
    get title() {
      return Language.get('txt041');
    },
  },
  labpage: { ...documentKind, title: null, group: 'labTests' },
  pxreferralletter: { ...documentKind, title: 'Referral' },
} satisfies Record<string, FileKind>;

type PageType = keyof typeof fileKinds;

/** The values of a file's `pagetype`, which is the kind of document. */
export const PageTypes = toObjectEnum(Object.keys(fileKinds) as PageType[]);

const unknownKind: FileKind = { ...documentKind, title: null };

export const getFileKind = (pagetype?: string) => getValueByKey<FileKind>(fileKinds, pagetype) ?? unknownKind;

export const LabTestPageTypes: string[] = Object.keys(fileKinds).filter(
  (pageType) => getFileKind(pageType).group === 'labTests',
);

/** Whether files with this `pagetype` have exactly one order button. */
export function allowedPageTypesForButtons(pagetype?: string): boolean {
  const { orderableItems } = getFileKind(pagetype);
  const hasNoButton = orderableItems === null;
  const hasTwoButtons = orderableItems === 'medicinesAndTests';
  return !hasNoButton && !hasTwoButtons;
}

/** "uploaded" is a file that the patient attached to a form. */
export const FILECARD_TYPES = toObjectEnum(['attachable', 'default', 'uploaded']);

export const extraFileCardAttributes = {
  labresults: { cloudFileType: CloudFilesTypes.labresults, pagetype: PageTypes.__labresults },
  educ: { cloudFileType: CloudFilesTypes.educ, pagetype: PageTypes.educ },
};
