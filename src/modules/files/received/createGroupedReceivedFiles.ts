import type { TokenObject } from '@/core/tokenObject';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import { type FileGroup, getFileKind } from '../kinds';
import type { EducMaterial, LabResult } from '../schemas';
import type { FilesState } from '../slice';
import {
  createLabResultCard,
  createMaterialCard,
  createReceivedFileCard,
  type DoctorsAndPatients,
  type FileCardRecord,
} from './fileCards';

/** The cards for each view of the screen My Files, with the newest files first. */
export type GroupedReceivedFiles = Record<'files' | FileGroup | 'educ', FileCardRecord[]>;

/** Returns false to exclude a file. Any other value includes the file. */
type Filter = (file: FileCardRecord) => boolean | null | undefined;

export type ReceivedFilesFilters = {
  /** Filters the list of all files, except the educational materials, which the list always contains. */
  files?: Filter;
  labrequests?: Filter;
  labresults?: Filter;
  prescriptions?: Filter;
  /** Whether to disable the card of a file with these coupons. */
  allowDisableButton?: (coupons: ProgrammeCoupon[]) => boolean;
};

type CardGroup = FileGroup | 'labResults' | 'educ';

/** Returns a function that creates and groups the cards for files, lab results and educational materials. */
export const createGroupedReceivedFiles =
  (
    patientRecords: TokenObject[],
    receivedFiles: FilesState['session'],
    doctorsAndPatients: DoctorsAndPatients,
    labResults: LabResult[] = [],
    materials: EducMaterial[] = [],
  ) =>
  (filters: ReceivedFilesFilters = {}): GroupedReceivedFiles => {
    const hasDoctorAndPatient = ({ token }: { token: string }) => token in doctorsAndPatients.data;

    const receivedCards = patientRecords.filter(hasDoctorAndPatient).flatMap(({ token }) => {
      const files = receivedFiles[token]?.all ?? [];
      return files.map((file) => createReceivedFileCard(token, file, doctorsAndPatients));
    });
    const { allowDisableButton: shouldDisable } = filters;
    const cards = [
      ...(shouldDisable ? receivedCards.map((card) => addDisabledState(card, shouldDisable)) : receivedCards),
      ...labResults.map((labResult) => createLabResultCard(labResult, doctorsAndPatients)),
      ...materials.filter(hasDoctorAndPatient).map((material) => createMaterialCard(material, doctorsAndPatients)),
    ].sort(sortFunc);

    const isInGroup = (card: FileCardRecord, group: CardGroup, filter?: Filter) =>
      getCardGroup(card) === group && isIncluded(card, filter);
    const isLabTest = (card: FileCardRecord) =>
      isInGroup(card, 'labTests', filters.labrequests) || isInGroup(card, 'labResults', filters.labresults);
    return {
      files: cards.filter((card) => getCardGroup(card) === 'educ' || isIncluded(card, filters.files)),
      labTests: cards.filter(isLabTest),
      prescriptions: cards.filter((card) => isInGroup(card, 'prescriptions', filters.prescriptions)),
      educ: cards.filter((card) => isInGroup(card, 'educ')),
    };
  };

function getCardGroup({ cloudFileType, pagetype }: FileCardRecord): CardGroup {
  if (cloudFileType === 'educ') return 'educ';
  if (cloudFileType === 'labresults') return 'labResults';
  return getFileKind(pagetype).group;
}

const isIncluded = (card: FileCardRecord, filter?: Filter) => filter?.(card) ?? true;

function addDisabledState(
  card: FileCardRecord,
  shouldDisable: (coupons: ProgrammeCoupon[]) => boolean,
): FileCardRecord {
  const isDisabled = shouldDisable(card.coupons ?? []);
  return { ...card, viewDisabled: isDisabled, disablePrimaryButton: isDisabled };
}

const getReceivedTime = ({ datereceived, received }: FileCardRecord) => datereceived || received || '';

/** Sorts the newest files to the start, and files without a time to the end. */
export function sortFunc(a: FileCardRecord, b: FileCardRecord): number {
  const timeA = getReceivedTime(a);
  const timeB = getReceivedTime(b);
  if (timeA === timeB) return 0;
  return timeA < timeB ? 1 : -1;
}
