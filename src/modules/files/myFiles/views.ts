import { Language } from '@/texts/Language';

/** The tabs of the screen "My Files". */
export const menus = [
  {
    id: 'ALLFILES',
    label: Language.get('txt083'),
    group: 'files',
    placeholder: Language.get('txt323'),
    screenID: 'FilesAll',
  },
  {
    id: 'PRESCRIPTIONS',
    label: Language.get('txt081'),
    group: 'prescriptions',
    placeholder: Language.get('txt324'),
    screenID: 'FilesPrescription',
  },
  {
    id: 'LABTESTS',
    label: Language.get('txt082'),
    group: 'labTests',
    placeholder: Language.get('txt325'),
    screenID: 'FilesLab',
  },
  { id: 'OTHERNOTES', label: 'Other Notes', group: 'educ', placeholder: 'Other Notes', screenID: 'FilesOther' },
] as const;

export type FilesView = (typeof menus)[number];

export type MyFilesParams = {
  /** The view to open. */
  currentState?: FilesView['id'];
  /** If set, the screen only shows the files of this patient record (a patient's data at one doctor). */
  token?: string;
  title?: string;
  hideTopBar?: boolean;
  hideTabMenu?: boolean;
  isBabyBook?: boolean;
};
